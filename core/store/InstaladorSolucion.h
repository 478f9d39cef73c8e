#pragma once

#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/InstalacionConsultada.h"

#include <QCoreApplication>
#include <QDateTime>

#include <functional>

/// Brings a solution onto a server and installs it there, as a developer would. One that the server has already gets
/// the new boxes and keeps its records.
class InstaladorSolucion
{
    Q_DECLARE_TR_FUNCTIONS(InstaladorSolucion)
public:
    /// What `ZCMapEstibador::LeerInstalacion` has unpacked. The session is one for development.
    InstaladorSolucion(const QString& servidor, const QString& enganche, const QString& carpeta);
    /// A solution that is at hand; its attached files lie in the folder. Boxes that the server has and that are not
    /// among these stay.
    InstaladorSolucion(const QString& servidor, const QString& enganche, const SitioImportado&,
                       const QString& adjuntos = {});

    /// After a failure, for which there is a sentence, another call goes on where this one has ended.
    bool Instala(QString* motivo);

    /// Is told of each step as it begins, with the per cent done. False ends the installation before that step.
    std::function<bool(const QString& paso, int porCiento)> m_avisa;

    /// What the server has already under the name of the solution.
    struct Existente
    {
        struct Caja
        {
            QString nombre;
            QDateTime fechaAlli, fecha; ///< of the server's and of the one that replaces it
            bool masNuevaAlli;          ///< by its build or its date
        };
        QString solucion, version;
        QList<Caja> sustituidas;
        QStringList ajenas; ///< all that is there, when nothing of it is in the package: it may be somebody else's
    };
    /// Asked once, before boxes of the server are replaced by others, or boxes are added to those of another solution.
    /// False ends the installation, and nothing has changed. What is replaced after a yes is put aside on this
    /// computer.
    std::function<bool(const Existente&)> m_pregunta;
    /// The names of the boxes of which versions were put aside, and now are among those of `GetApartadas`.
    const QStringList& GetApartadas() const { return m_apartadas; }

    /// Asked before records lose something by the installation, as in InstalacionConsultada. Without it all is kept.
    std::function<bool(CambiosInstalacion& cambios, bool& conserva)> m_confirma;
    /// Asked when somebody works with what changes, as there. True tries again.
    std::function<bool(const QList<ZCEngancheInfo>& trabajan)> m_espera;
    /// What has gone from the records, a line for each.
    const QStringList& GetQuitado() const { return m_quitado; }

    // What the server runs of the solution then
    const QList<ZCInstanciaDatos>& GetInstanciasDatos() const { return m_datos; }
    const QList<ZCInstanciaApp>& GetInstanciasApp() const { return m_apps; }
    /// Those that this installation has brought. One that had come before, and was never installed, is not among them.
    QList<ZCInstanciaApp> GetNuevas() const;

    // Of what has ended the last call
    unsigned short GetError() const { return m_error; }
    /// A sentence for the user: what is on the server now, and what is not.
    QString GetLoQueHay() const;

private:
    bool Falla(const QString& que, unsigned short error);
    /// Of something that changes the server.
    bool FallaAlGuardar(const QString& que, unsigned short error);
    bool Empieza(const QString& paso, int porCiento);
    bool Lee();
    bool Lleva();
    bool Renueva(const ZCSitio& anterior);
    struct Caja;
    bool Compara(QList<Caja>&);
    bool Pregunta(const ZCSitio& anterior, const QList<Caja>&);
    bool Bloquea(const QList<Caja>&, QStringList& bloqueadas);
    bool Aparta(const QList<Caja>&, QStringList& ficheros);
    bool Guarda(const QList<Caja>&);
    bool Activa();

    const QString m_servidor, m_enganche;
    QString m_carpeta; ///< of a package that has not been read yet
    QString m_adjuntos;
    SitioImportado m_solucion;
    QString m_motivo;
    unsigned short m_error = 0;
    bool m_llevada = false; ///< all of it is where the server keeps solutions
    bool m_dudosa = false;  ///< the answer to the last change was lost
    QList<ZCInstanciaDatos> m_datos;
    QList<ZCInstanciaApp> m_apps;
    QStringList m_quitado;
    QStringList m_guardadas; ///< boxes that were saved here
    QStringList m_traidas;   ///< those of them that the server did not have
    QStringList m_apartadas;
};
