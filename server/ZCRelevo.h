#pragma once

#include "server/Aparcado.h"
#include "server/ConversionRegistros.h"

#include <QSet>

#include <map>
#include <vector>

class VersionSiguiente;
class ZCConexion;
class ZCMapCaja;

/// The installed and the next version of data boxes, side by side: which table, field and global variable has become
/// which. Their marks tell, so that names may be swapped, or have passed to others; what has none in common is known by
/// its name, type and the table that it links to.
///
/// The database keeps all of them by name. `Escribe` gives them their next names there, and those of what goes make
/// room (Aparcado): from then on everything is found by name again.
class ZCRelevo
{
public:
    struct Caja
    {
        quint32 instancia = 0;
        const ZCMapCaja* antes = nullptr; ///< null when nobody has installed it yet
        const ZCMapCaja* ahora = nullptr; ///< the same when it stays
    };
    using Cajas = std::map<QString, Caja>; ///< by identifier; all that are installed, and the new ones

    /// What somebody has said where marks tell nothing. New tables are named "box@TABLE", old ones by their number in
    /// the database; fields behind them and a dot.
    struct Respuestas
    {
        QMap<QString, QString> renombres; ///< from the new one to the old
        QSet<QString> idas;               ///< old tables that have become none of the new ones
    };

    /// A field that begins with what its "Traspaso de campo" says.
    struct Estreno
    {
        const ZCMapObjeto* viejo = nullptr; ///< it begins with what this one of the installed version has
        ZCFormula formula;                  ///< ...or gives, over its records
        QString falta;                      ///< what the installed version does not have, or cannot give
        const ZCMapObjeto* antes = nullptr; ///< as what the table has had it until now; null for a new one
        QString dicho;                      ///< all of that, whatever fields are called, for a new one
        QString vuelve;                     ///< the name of what it has held before, which records get back
        bool otraVez = false;               ///< ...and with which it had begun in the same way
    };
    struct Tabla
    {
        quint32 id = 0;
        quint32 instancia = 0;              ///< that it had
        quint32 instanciaAhora = 0;         ///< ...and will have
        QString nombre, nombreAhora;        ///< in the database
        QString marca;                      ///< by which any project knows it
        const ZCMapObjeto* vieja = nullptr; ///< null when the installed version does not have it
        const ZCMapObjeto* nueva = nullptr; ///< null when the next one does not
        DisenoGuardadoTabla diseno;         ///< of its records, as they are stored
        DisenoGuardadoTabla disenoAhora;    ///< the same bytes, with the next names
        QMap<QString, QString> conservados; ///< the same for kept values of fields
        QSet<QString> conValores;           ///< those of them that any record has
        QMap<QString, Estreno> estrenan;    ///< by the next name
        QStringList sinEstrenar;            ///< their transfer is new, and they stay as they are
        CamposQuePasan pasan;               ///< by the next name: what becomes something else, goes or comes back
        bool devuelve = false;              ///< some of those have a place again
        bool sobra = false;                 ///< it is empty, and another one takes its place

        bool SeVa() const { return vieja && !nueva; }
        bool Vuelve() const { return !vieja && nueva; } ///< with its records
        /// A field has the name that another one had: what goes by names means something else now.
        bool HeredaNombres() const;
    };
    struct Variable
    {
        QString antes, ahora; ///< in the database
    };

    ZCRelevo(ZCConexion&, const Cajas&, const Respuestas& = {});

    const std::vector<Tabla>& GetTablas() const { return m_tablas; }
    const QVector<Variable>& GetVariables() const { return m_variables; }
    /// Null for a table that the database does not have yet.
    const Tabla* GetTabla(const ZCMapObjeto* nueva) const;
    /// A table that has come from another project, while the installed version of that one still has it: its box. Empty
    /// when there is none.
    const QString& GetAntes() const { return m_antes; }
    const QString& GetTablaDeAntes() const { return m_tablaDeAntes; }

    /// The unique keys of such a table that its installed version does not have, whatever things are called.
    static QStringList GetClavesNuevas(const Tabla&, const VersionSiguiente&);

    /// Without `conserva` what goes now is deleted for good. The values of fields are not touched yet.
    void Escribe(ZCConexion&, bool conserva) const;

    /// The next version as the loaded one sees it, with what has become of tables and fields.
    VersionSiguiente GetVersion() const;
    /// An object of the installed or of the next version; null when it is not there.
    const ZCMapObjeto* BuscaObjeto(EMITipoMapObjeto, const ZCIdentificadorRef&, bool ahora) const;
    /// What a stored field must share with one of the next version, besides the mark: the table that it links to, and
    /// whether its content lies beside the record.
    QString ClaseCampo(const ZCMapObjeto* campo, bool ahora) const;
    static bool SonCompatibles(const QString& clase, const QString& otra);
    /// The field of a table that has the mark, stored or computed; null when there is none.
    static const ZCMapObjeto* BuscaCampo(const ZCMapObjeto* tabla, const QString& marca);
    /// By its name in the database. Null for what has gone, and without a table.
    static const ZCMapObjeto* GetCampo(const ZCMapObjeto* tabla, const QString& guardado);
    /// Whether an installation may write in a field of the next version: neither in a total, nor in what lies beside
    /// the record, nor in a key that others work out.
    bool SeEscribe(const ZCMapObjeto* campo) const;

private:
    void EmparejaTablas(ZCConexion&, const Respuestas&);
    void EmparejaCampos(Tabla&, const Respuestas&);
    void EmparejaVariables(ZCConexion&);
    void MiraTraspasos(ZCConexion&, const Respuestas&);
    void MiraTraspaso(ZCConexion&, Tabla&, const ZCMapObjeto* campo, const VersionSiguiente&);
    /// What the transfer of a field says in either version, by the marks of the fields that it reads.
    QString GetTraspaso(const ZCMapObjeto* campo, bool ahora) const;
    QString GetQueEs(const ZCMapObjeto* campo, bool ahora) const; ///< as in CampoQuePasa
    void MiraPasos(ZCConexion&, Tabla&) const;
    bool SonParientes(const QString& caja, const QString& otra) const;
    const QString& GetIdCaja(quint32 instancia) const;

    const Cajas& m_cajas;
    std::vector<Tabla> m_tablas;
    std::map<const ZCMapObjeto*, quint32> m_viejas, m_nuevas; ///< the numbers of their tables in the database
    QVector<Variable> m_variables;
    QSet<const ZCMapObjeto*> m_totales; ///< of the next version
    QString m_antes, m_tablaDeAntes;
};
