#pragma once

#include "devgui/shell/ZCMainWindowMapMDI.h"

#include "basegui/app/ZCView.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/Edicion.h"

#include <QHash>
#include <QPointer>
#include <QTimer>

#include <memory>

class HiloCorreo;
class Historial;
class PaginaInicio;
class Rescate;
class ZCMapObjetoEditView;
class ZCSolucionView;

/// The main window of the development environment: the boxes of the open solutions, the objects of the chosen one, the
/// inspector, and a tab for each object with a window of its own. Its panels stand in the table of Paneles.cpp, its
/// commands in that of Ordenes.cpp.
class ZCMainWindowDevelop : public ZCMainWindowMapMDI, public ZCView
{
    Q_OBJECT
public:
    ZCMainWindowDevelop();
    ~ZCMainWindowDevelop() override;

    // Of the chosen box, or else the first that is connected
    QString GetUrlServidor() override;
    QString GetNombreUsuario() override;
    QString GetIdEnganche() override;

    /// What panels and commands work on; null for none.
    ZCMapCaja* GetCaja() const { return m_caja; }
    /// What somebody has chosen last, wherever that was. Null also when it is a folder or a file, or several objects.
    ZCMapObjeto* GetObjeto() const { return m_elegidos.size() == 1 ? m_elegidos.first().data() : nullptr; }
    const QList<QPointer<ZCMapObjeto>>& GetElegidos() const { return m_elegidos; }
    /// Whether somebody has clicked or typed there last: a panel, or the page in front. What another one selects has
    /// not been chosen.
    bool SeTrabajaEn(const QWidget*) const;
    /// That of the page in front; a new solution has no box yet.
    ZCSitio* GetSitioElegido() const;
    void EligeCaja(ZCMapCaja*);
    /// Their box, too.
    void Elige(const QList<ZCMapObjeto*>&);
    void EligeObjeto(ZCMapObjeto* objeto) { Elige(objeto ? QList<ZCMapObjeto*>{objeto} : QList<ZCMapObjeto*>()); }
    /// The same for one that was chosen in a tree: the open window of what it belongs to shows it, too.
    void EligeEnArbol(ZCMapObjeto*);
    /// In its window; what has none is shown in the inspector.
    void Abre(ZCMapObjeto*);
    void AbreVentana(QWidget*, const QIcon&, const QString& titulo);
    Historial* GetHistorial() const { return m_historial; }

    // Solutions and boxes. What goes wrong is told.
    bool Conecta();
    bool Conecta(QUrl url);
    bool AbreSolucion(ZCSitio*);
    bool AbreSolucionLocal(const QString& nombre);
    bool CierraSolucion(const ZCSitio*);
    /// Takes the edit lock, which may bring a newer version.
    bool Edita(ZCMapCaja*);
    /// Gives it back; a modified box is saved first, if the developer wants it.
    bool DejaDeEditar(ZCMapCaja*);
    /// With what a rename or move has changed together with it in other projects.
    bool Guarda(ZCMapCaja*, bool desbloquear = false);
    bool GuardaTodo();
    /// Looks a box through, and shows what is wrong in it.
    void MuestraErrores(ZCMapCaja*);
    /// Brings the saved version of the solution into use.
    bool Instala(const ZCSitio*);

    /// Reads a newer version in, if the server has one.
    void Actualiza(ZCMapCaja*);
    /// Offers the unsaved versions that had to give way to others.
    void ReponApartada(ZCMapCaja*);

    // Solutions and boxes that are made or described here
    /// On a server, with its first boxes.
    void NuevaSolucionConAsistente();
    /// Any, and those of this computer.
    void NuevaSolucion();
    /// Into one file, as it is saved.
    void Empaqueta(const ZCSitio*);
    /// A package, onto one of the servers.
    void InstalaUnPaquete();
    void PropiedadesSolucion(ZCSitio*);
    void AbreDiagrama(ZCSitio*);
    void NuevoProyecto(const ZCSitio*, ZCMapCaja::ECajaTipo);
    void AnadeFicheroProyecto(const ZCSitio*);
    /// The solution has it once it is saved. Null for a bad stream, and when the project is there already.
    ZCMapCaja* AnadeProyecto(const QByteArray& datos, const ZCSitio*);
    void PropiedadesProyecto(ZCMapCaja*);
    // For good, after a question. What is installed with records stays.
    void EliminaProyecto(ZCMapCaja*);
    void EliminaSolucion(ZCSitio*);
    /// The chosen object, into a box that its own one inherits.
    void MueveAHeredado();

    static QList<ZCMapCaja*> GetCajasModificadas();

    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;
    void onChangedTabMDI(int nIndex) override;
    bool onPreCloseVistaMDI(int nIndex) override;

signals:
    void cajaElegida(ZCMapCaja* caja);
    /// That of GetObjeto.
    void objetoElegido(ZCMapObjeto* objeto);
    /// To be looked through for errors.
    void cajaRevisada(ZCMapCaja* caja);
    /// Boxes came or went, or changed their lock.
    void cajasCambiadas();

    /// A box was modified, saved, locked or given back. Once for many changes.
    void estadoCambiado();

protected:
    void closeEvent(QCloseEvent*) override;
    bool eventFilter(QObject*, QEvent*) override;

private:
    /// `deVerdad`: not just with a key that says nothing about where he means.
    void AnotaDondeTrabaja(QWidget*, bool deVerdad);
    /// What is selected in the window in front, when that is where somebody works.
    void EligeEnEditor();
    /// After an undo: what it names, or what was chosen before.
    void Reencuentra();
    void OnConectado(const QString& servidor);
    /// The store may have signed in again, after a restart of the server: who crashes later takes that session up.
    void GuardaSesionesNuevas();
    /// Takes up a session that another run of the program has left, with its locks.
    bool RetomaSesion(const QString& servidor, const QString& usuario, const QString& password);
    /// `enMedio`: the user has not asked for it, and may be typing.
    bool PideSesion(const QString& servidor, bool enMedio = false);
    /// Of those that are connected; empty when none is chosen.
    QString EligeServidor();
    void RecargaSitios(const QString& servidor);
    void SigueCaja(ZCMapCaja*);
    void AnotaVentanas(const ZCMapCaja*);
    void ReabreVentanas();
    bool PideClave(ZCMapCaja*);
    void ConectaEditor(ZCMapObjetoEditView*);
    /// Saves, discards or gives up: false for the last.
    bool PreguntaModificadas(const QList<ZCMapCaja*>&);
    bool GuardaModificadasDe(const ZCSitio*);
    /// After a crash: what was changed together with a project whose work has been taken back.
    void RecuperaLoDemas(ZCMapCaja*);
    /// Gives back the projects that were only locked for a rename, and in which nobody has done anything else.
    void SueltaDePaso();
    void SigueDePaso(const ZCMapCaja*);
    void CierraVentanasDe(const ZCMapCaja*);
    void Termina();
    /// Mail is that of the server on which somebody works.
    void SigueCorreo();

    void CierraDiagrama(const ZCSitio*);
    void AbreNueva(ZCMapCaja*);
    /// Of those that are open; null for a solution that has none yet.
    static ZCMapCaja* GetPrimeraCaja(const ZCSitio*);
    /// The solutions that are open, or not saved yet, and have the project or inherit it; also by one whose password
    /// nobody has given.
    QStringList GetAbiertasCon(const ZCMapCaja*) const;

    PaginaInicio* m_inicio;
    Rescate* m_rescate;
    HiloCorreo* m_correo;
    QHash<const ZCSitio*, QPointer<ZCSolucionView>> m_diagramas;
    Historial* m_historial;
    QPointer<QWidget> m_delante; ///< the page in front
    QPointer<ZCMapCaja> m_caja;
    QPointer<QWidget> m_dondeTrabaja;
    QList<QPointer<ZCMapObjeto>> m_elegidos;
    CaminoObjeto m_elegido;                    ///< the only one, while objects are made anew
    CaminoObjeto m_nombrado;                   ///< what the undo was about
    QHash<const ZCMapCaja*, quint64> m_dePaso; ///< projects locked for a rename, with the last undo step before
    QTimer m_refresco;
    QStringList m_sesiones; ///< as they are in the file
    QTimer m_cambio;        ///< until `estadoCambiado`
    struct Lugar;
    std::unique_ptr<Lugar> m_lugar; ///< what is shown of boxes that are being read anew
};
