#pragma once

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCCambioInstalacion.h"
#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZTarea.h"
#include "core/records/DatosQueCambian.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "server/AlmacenPorCodigo.h"
#include "server/CalculadosRelevados.h"
#include "server/EnlacesRelevados.h"
#include "server/TablaGuardada.h"
#include "server/TotalesRelevados.h"
#include "server/UltimosRelevados.h"
#include "server/ZCAlmacenCajas.h"
#include "server/ZCRelevo.h"

#include <functional>
#include <map>
#include <memory>

class ZCServidor;

/// What runs on the server: installed copies of boxes, each loaded once, and the tables of the data boxes in the
/// database. An instance is one installed box; boxes inherit from others through their instances.
///
/// Who works with loaded boxes holds the server's lock for them (ZCServidor::LeeCajas). The lists may be read without.
class ZCInstancias
{
public:
    explicit ZCInstancias(ZCServidor& servidor) : m_servidor(servidor) {}

    /// Loads all installed boxes. Throws ErrorBase.
    void Carga();
    /// Throws ErrorBase when an installed box has lost one that it inherits: its records could not be read without.
    static void CompruebaHerencias(ZCConexion&);
    /// The highest that was ever given, also to what has been removed.
    static quint32 UltimoNumero(ZCConexion&, const char* tabla, const char* columna);
    /// To be called before something is removed.
    static void RecuerdaNumeros(ZCConexion&);

    QList<ZCInstanciaDatos> GetDatos() const;
    QList<ZCInstanciaApp> GetApps() const;
    /// False when there is none of that kind.
    template<class Instancia>
    bool Busca(quint32 numero, Instancia& instancia) const
    {
        const Instalada instalada = GetInstalada(numero);
        const auto* suya = dynamic_cast<const Instancia*>(instalada.instancia.get());
        if (suya)
            instancia = *suya;
        return suya;
    }
    bool EsDeDatos(quint32 numero) const;
    /// Whether the one inherits the other, through others perhaps.
    bool Hereda(quint32 numero, quint32 heredada) const;
    /// Tells the records of a box from those of a copy in their place, which is a new file, database or solution.
    QString GetLugar(const QString& caja) const;
    /// The installed box of an instance, compressed, and its build.
    QByteArray GetCaja(quint32 numero, quint32& build) const;

    /// What somebody has read of an installation, and how he wants it.
    struct Consulta
    {
        bool pregunta = false; ///< nothing goes that is not among these
        bool prueba = false;   ///< it is taken back, and answers with what has become of totals
        CambiosInstalacion leidos;
        bool conserva = true; ///< what goes
        std::function<void(int porCiento, const QString& tabla)> progreso;
    };
    /// Installs the stored version of each box of a solution and of what it inherits and is not there yet. Refuses
    /// while somebody uses tables, complex indexes or global variables that would change; with all others people go on.
    /// Records follow their tables, and what they lose is kept. Answers with what has kept it from being done; nothing
    /// has changed then.
    CambiosInstalacion Instala(const QString& solucion, const Consulta&);
    /// What it would do to the records. Only where totals may change everybody waits, as for the installation: nothing
    /// else can tell how they come out. While a process runs here they are left out.
    CambiosInstalacion GetCambiosDe(const QString& solucion, Consulta);
    /// Takes instances away with their records, which are gone then: all or none. Refuses while somebody uses one, or
    /// one that stays inherits it.
    void Quita(const QSet<quint32>& numeros);
    /// The boxes of a solution, or one of them, that cannot be deleted because they run.
    void RechazaSiInstalada(const QString& solucion, const QString& caja) const;

    // For who holds the lock of the boxes
    /// For whom the installation of a solution would have to wait now: account, what he works with, and since when. The
    /// flag says that it is a process that runs here; all of them count, whatever they work with.
    QList<ZCEngancheInfo> QuienTrabaja(const QString& solucion, const CambiosInstalacion& leidos = {}) const;
    /// Null when there is no such instance.
    const ZCMapCaja* GetCajaCargada(quint32 numero) const;
    /// The application with that alias, read as an identifier; null when there is none.
    const ZCMapCaja* GetAplicacion(const ZCIdentificadorPrimario& alias, quint32& numero) const;
    /// Of an instance; also by the name that it had when a client signed in. Null when there is none.
    const ZCMapObjeto* GetProceso(quint32 numero, const ZCIdentificadorPrimario&) const;
    /// Null when the table is none of a running box.
    TablaGuardada* GetTabla(const ZCMapObjeto* tabla) const;
    const ZCMapObjeto* GetTablaGuardada(quint32 id) const;
    /// Refuses a table that the instance does not have.
    const ZCMapObjeto* GetTabla(quint32 numero, const ZCIdentificadorPrimario& tabla) const;
    /// All tables of a data instance, by number.
    QMap<quint32, ZCIdentificadorPrimario> GetTablas(quint32 numero) const;

private:
    struct Instalada
    {
        std::shared_ptr<ZCInstancia> instancia;
        quint32 build = 0;
        bool deDatos = false;
    };
    template<class Instancia>
    QList<Instancia> GetDelTipo() const;
    /// An empty one when there is none.
    Instalada GetInstalada(quint32 numero) const;

    /// A box as it would be installed.
    struct Nueva
    {
        ZCMapCaja cabecera;
        QString sitio;
        QByteArray datos;                      ///< compressed
        std::shared_ptr<const ZCMapCaja> caja; ///< of data, in no store
    };
    /// The boxes of the solution, then what they inherit, unless that runs already; by identifier.
    std::map<QString, Nueva> GetNuevas(const QString& solucion) const;

    using Cambios = std::map<quint32, DatosQueCambian>; ///< by the instance that nobody may use meanwhile
    Cambios GetCambios(const std::map<QString, Nueva>&, const CambiosInstalacion& leidos) const;
    /// Who works with such an instance, or may yet take back what he has changed in it.
    QList<Sesion> QuienEstorba(ZCConexion&, const Cambios&) const;
    /// Refuses while anybody does. Who has vanished does not count, and is signed off.
    void RechazaSiEnUso(const Cambios&) const;
    QString GetNombre(quint32 numero) const;

    /// By the identifier of each installed box.
    QMap<QString, QString> GetSoluciones() const;
    /// Scheduled tasks whose process the next version does not have.
    CambiosInstalacion GetTareasSinProceso(const std::map<QString, Nueva>&) const;
    static CambiosInstalacion GetHeredadosQueFaltan(const std::map<QString, Nueva>&,
                                                    const std::map<QString, quint32>& numeros);
    // Whoever names a process goes on with it under its next name: scheduled tasks, and clients with the version
    // before.
    using Procesos = QMap<QPair<QString, QString>, ZCIdentificadorRef>; ///< by mark and box
    using Renombrados = QMap<ZCIdentificadorRef, ZCIdentificadorRef>;   ///< from the old name to the new one
    Procesos GetProcesos() const;
    static Renombrados GetRenombrados(const Procesos& antes, const Procesos& ahora);
    /// Those that the boxes have, or get when they are installed; by identifier.
    std::map<QString, quint32> GetNumeros(ZCConexion&, const std::map<QString, Nueva>&) const;
    /// All data boxes as they are and as they will be.
    ZCRelevo::Cajas GetVersiones(ZCConexion&, const std::map<QString, Nueva>&) const;
    /// Lets what is stored follow the next versions of the data boxes, which are loaded after it. Answers with what has
    /// not been read, or cannot be done; nothing has been written then.
    CambiosInstalacion Releva(ZCConexion&, const ZCRelevo::Cajas&, const Consulta&);
    void OlvidaRelevo();
    /// Closes all boxes and loads those that the database holds.
    void CargaCajas(ZCConexion&);
    void PreparaTablas(ZCConexion&, quint32 numero, const ZCMapCaja*);
    void PreparaTabla(ZCConexion&, quint32 numero, const ZCMapObjeto* tabla);
    void ConvierteRegistros(ZCConexion&, const TablaGuardada&, const QByteArray& disenoViejo);
    void RegeneraPendientes(ZCConexion&);
    void Regenera(ZCConexion&, const TablaGuardada&);
    void CompruebaClavesNuevas(ZCConexion&);
    /// Takes the installation back unless what has become of totals has been read.
    void CompruebaTotales() const;
    /// Loads what a write has changed, and confirms that. After a failure everything is as before.
    void ConfirmaCajas(ZCBaseDatos::Escritura&, const std::function<void()>& cargadas = {});
    static void BorraTablas(ZCConexion&, quint32 numero, const QString& caja);

    ZCServidor& m_servidor;
    mutable std::mutex m_mutex; ///< for the list
    std::map<quint32, Instalada> m_instaladas;
    std::map<const ZCMapObjeto*, std::unique_ptr<TablaGuardada>> m_tablas;
    Renombrados m_renombrados; ///< processes, since the server has begun
    // While boxes are loaded
    QVector<const TablaGuardada*> m_porRegenerar;
    std::unique_ptr<CalculadosRelevados> m_calculados;
    std::unique_ptr<EnlacesRelevados> m_enlaces;
    std::unique_ptr<TotalesRelevados> m_totales;
    std::unique_ptr<UltimosRelevados> m_ultimos;
    const Consulta* m_consulta = nullptr;      ///< of who installs
    CambiosInstalacion m_leidos;               ///< what he has read of records
    QMap<quint32, QStringList> m_clavesNuevas; ///< unique ones, by table: records must not share them
    QSet<quint32> m_porConvertir; ///< tables whose records get something back, though their layout is the same
    QHash<quint32, CamposQuePasan> m_pasan; ///< by table
};
