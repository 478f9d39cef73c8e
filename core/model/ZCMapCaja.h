#pragma once

#include "core/model/ZCBankDir.h"
#include "core/model/ZCContenedorMapObjetos.h"
#include "core/model/ZCGestorPaletas.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCProyectoCarpeta.h"

#include <QDateTime>
#include <QFont>
#include <QLocale>
#include <QMap>
#include <QPointer>
#include <QStringList>

#include <atomic>
#include <mutex>

class ZCFormula;
class ZCIdentificadorRef;
class ZCIdentificadorTotal;
class ZCIdentificadorTotalConUsos;
class ZCInfoProjectForScript;
class ZCMapErrorInfo;
class ZCSitio;

/// A box: the unit in which a solution keeps its project objects, with the folder tree that files them, a bank of files
/// and the resources that they share. A box inherits from other boxes and sees their objects. The box store makes,
/// loads, locks, saves and deletes boxes; a box changes only while this session holds its edit lock.
class ZCMapCaja : public ZCContenedorMapObjetos
{
    Q_OBJECT
public:
    enum ECajaTipo : signed char { cajaDatos = 0, cajaAplicacion = 1 };

    /// A header without identity, to be read into.
    ZCMapCaja();
    explicit ZCMapCaja(ECajaTipo);
    ZCMapCaja(const ZCMapCaja&);
    ~ZCMapCaja() override;
    using ZCContenedorMapObjetos::operator=;
    ZCMapCaja& operator=(const ZCMapCaja&);
    void CopyFrom(const ZCMapCaja& otra) { *this = otra; }

    // Identity and header
    ECajaTipo GetTipo() const { return m_tipo; }
    const QString& GetIdentificador() const { return m_id; }
    /// For headers and caches that fill a box from outside; people change nothing here.
    void SetIdentificador(const QString&);
    /// Two boxes made in the same millisecond may get the same one: the box store repeats until it is free.
    void GenerarID();
    const QString& GetAlias() const { return m_alias; }
    void SetAlias(const QString&);
    quint32 GetBuild() const { return m_build; }
    const QDateTime& GetFechaBuild() const { return m_fechaBuild; }
    /// Written by the box store, without a modified mark.
    void SetBuild(quint32 build, const QDateTime& fecha);
    /// The one that the server had when the box store last asked; 0 before that.
    quint32 GetBuildServidor() const { return m_buildServidor; }
    void SetBuildServidor(quint32 build) { m_buildServidor = build; }
    const QString& GetNombre() const { return m_nombre; }
    void SetNombre(const QString&);
    const QString& GetVersion() const { return m_version; }
    void SetVersion(const QString&);
    void GetNombreAndVersion(QString&) const;
    const QString& GetComentarios() const { return m_comentarios; }
    void SetComentarios(const QString&);
    /// Icon of 32 or 64 pixels; null for another size and when there is none.
    const ZCImagen* GetMainIco(int tamano) const;
    void SetMainIco(int tamano, const ZCImagen&);
    bool EsCompleta() const { return m_completa; }
    const ZCSitio* GetSitio() const { return m_sitio; }
    void SetSitio(const ZCSitio* sitio) { m_sitio = sitio; }
    /// False, and the path unchanged, for a box of no local site.
    bool GetPathLocal(QString&) const;
    ZCInfoProjectForScript* GetProjectInfo() const;
    /// Whether the developer works with the box, which else is only loaded because others inherit it.
    bool EstaAbierta() const { return m_abierta; }
    void SetAbierta(bool abierta) { m_abierta = abierta; }
    /// Row of the box in the solution diagram, which alone writes it.
    int GetNivelDiagrama() const { return m_nivelDiagrama; }
    void SetNivelDiagrama(int nivel) { m_nivelDiagrama = nivel; }

    // Texts and icons of the two box types
    static ECajaTipo GetTipoCajaFromID(const QString&);
    void AjustaTipoCajaFromID();
    static void GetNombreCajaTipo(ECajaTipo, QString&);
    static void GetNombreCajaTipos(ECajaTipo, QString&);
    static void GetFileExtCajaTipo(ECajaTipo, QString&);
    static void GetNameMimeSourceCajaTipo(ECajaTipo, QString&, int tamano);
    void GetNombreCajaTipo(QString& s) const { GetNombreCajaTipo(m_tipo, s); }
    void GetNombreCajaTipos(QString& s) const { GetNombreCajaTipos(m_tipo, s); }
    void GetFileExtCajaTipo(QString& s) const { GetFileExtCajaTipo(m_tipo, s); }
    void GetNameMimeSourceCajaTipo(QString& s, int tamano) const { GetNameMimeSourceCajaTipo(m_tipo, s, tamano); }
    void GetNameMimeSourceCajaTipoConLocks(QString&, int tamano) const;

    // Edit lock. Whatever changes the box asks for it first: without it the `const char*` "not locked" is thrown, and
    // nothing has changed.
    bool EstaBloqueada() const { return m_bloqueada.load(std::memory_order_acquire); }
    void SetBloqueada(bool);
    QString GetQuienBloquea() const;
    void SetQuienBloquea(const QString&);
    void CancelBloqueoEdicion();
    void AseguraEditable() const override;
    void SetModified() const override;

    // Objects
    bool EsTipoValidoParaContenerlo(EMITipoMapObjeto) const override;
    ZCMapObjeto* NewObjeto(EMITipoMapObjeto) override;
    ZCMapObjeto* InsertNewObjeto(EMITipoMapObjeto, int posicion) override;
    ZCMapObjeto* LoadBinaryNewObjeto(EMITipoMapObjeto, QDataStream&) override;
    bool onPreChangeID(ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo) override;
    void onPreDestroyObjeto(ZCMapObjeto*) override;
    /// Main objects, the most recently modified first; may hold null entries.
    const QList<const ZCMapObjeto*>& GetUltimosObjetosModificados() const { return m_recientes; }
    void SetLastObjetoModificado(const ZCMapObjeto*) const;

    // Folders and bank
    ZCProyectoCarpeta& GetProyecto() { return m_proyecto; }
    const ZCProyectoCarpeta& GetProyecto() const { return m_proyecto; }
    /// Where new objects are filed: the root until another folder is set, and again when that one is deleted.
    ZCProyectoCarpeta* GetCarpetaActual();
    /// With `alLado`, NewCarpetaProyecto puts new folders beside this one instead of into it.
    void SetCarpetaActual(ZCProyectoCarpeta*, bool alLado = false);
    ZCProyectoCarpeta* NewCarpetaProyecto();
    ZCProyectoCarpeta* NewSubCarpetaProyecto();
    /// Files the objects that have no entry in a new folder, which it returns; null when there were none.
    ZCProyectoCarpeta* AseguraAllObjetosEnProyecto();
    void GetAllObjetosCarpetaProyecto(const ZCProyectoCarpeta*, QList<ZCMapObjeto*>&) const;
    ZCBankDir& GetBank() { return m_bank; }
    const ZCBankDir& GetBank() const { return m_bank; }

    // Streams. Writing sets the stream to the system's version, reading to the one that the box was written with. A box
    // with more than 65535 objects of a kind leaves the written stream with the status WriteFailed. After a failed load
    // the box holds a part of what was read and must not be saved.
    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;
    bool LoadBinaryInfoDir(QDataStream&);
    void SaveBinaryInfoDir(QDataStream&) const;
    bool LoadBinaryInfoDir_AndMapObjetosParaTareas(QDataStream&);
    void SaveBinaryInfoDir_AndMapObjetosParaTareas(QDataStream&) const;

    // Inheritance
    const QStringList& GetIDCajasHeredadas() const { return m_idHeredadas; }
    const QStringList& GetNombresCajasHeredadas() const { return m_nombreHeredadas; }
    const QStringList& GetVersionesCajasHeredadas() const { return m_versionHeredadas; }
    /// One entry for each inherited identifier, null while that box is not loaded. Written by the box store.
    const QList<ZCMapCaja*>& GetCajasHeredadas() const { return m_heredadas; }
    void SetCajasHeredadas(const QList<ZCMapCaja*>& cajas);
    /// False when the box inherits from it already.
    bool AddCajaHeredada(ZCMapCaja*);
    /// Marks nothing: the solution diagram tries out inheritance on boxes of its own.
    bool RemoveCajaHeredada(int);
    void ClearCajasHeredadas();
    /// All of them at once, loaded or not, with what they are called.
    void SetHerencia(const QStringList& ids, const QStringList& nombres, const QStringList& versiones);
    int GetIndexCajaHeredada(const QString& id) const;
    bool HeredasDeLaCaja(const QString& id) const;
    bool HeredasDeLaCaja_Recursivo(const QString& id) const;
    bool HayHerenciaDeDatos() const;
    /// Every loaded box above this one, each once, in the order of the inheritance; this box is not among them.
    void GetAllCajasHeredadas(QList<const ZCMapCaja*>&) const;
    void RefreshNombreAndVersionCajasHeredadas();

    // Shared resources
    ZCGestorPaletas& GetPaletas() { return m_paletas; }
    const ZCGestorPaletas& GetPaletas() const { return m_paletas; }
    /// Those of the boxes above too, by "box:name".
    void CargaGestorAllPaletasUid(ZCGestorPaletas&) const;
    const QFont* findDefineFont(const QString& nombre) const;
    bool addDefineFont(const QString& nombre, const QFont&);
    void ClearDefinesFont();
    void CargaAllDefinesFontUid(QMap<QString, QFont>&) const;
    QMapIterator<QString, QFont> GetIteratorDefinesFont() const { return QMapIterator<QString, QFont>(m_fuentes); }
    const QList<QLocale>& GetIdiomas() const { return m_idiomas; }
    static void GetIdiomasDefault(QList<QLocale>&);
    void AddIdiomasDefault();
    bool AddIdioma(const QLocale&);
    void ClearIdiomas();

    // Password: a marker that keeps honest people out, no secrecy. Copies on the client's disk are marked with one that
    // all programs of the system share ("auto-protected"), unless the box has its own.
    static QByteArray EncriptaPassword(const QString&);
    bool TienePassword() const;
    bool IsPassword(const QString&) const;
    void SetPassword(const QString&);
    QString GetPassword() const;
    bool ComparaPasswordEncriptada(const QString&) const;
    void SetIntroPassword(const QString&);
    bool IsOKIntroPassword() const;
    bool YaEstaControladaPassword() const { return m_passwordControlada; }
    void SetControladaPassword() const { m_passwordControlada = true; }
    void AutoProteger() const;
    void QuitarAutoProteger() const;
    bool EsAutoProtegida() const;

    // Objects that the box sees, its own first, then those of the boxes it inherits. Results are appended.
    void GetAllObjetos(EMITipoMapObjeto, QList<const ZCMapObjeto*>&) const;
    void GetAllObjetos(EMITipoMapObjeto, const ZCIdentificadorRef& tabla, QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosSegunOrigen(EMITipoMapObjeto, EMIOrigenDeDatos, const ZCIdentificadorRef&,
                                  QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&, QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosSegunDestino(EMITipoMapObjeto, EMIOrigenDeDatos, const ZCIdentificadorRef&,
                                   QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosSegunDestino(EMIOrigenDeDatos, const ZCIdentificadorRef&, QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosPuntoInsercion(EMITipoMapObjeto, QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosPuntoInsercion(EMITipoMapObjeto, const ZCIdentificadorRef& tabla,
                                     QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosDisparables(QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosManejadorCreable(QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosAparcables(QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosDisparablesSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&,
                                             QList<const ZCMapObjeto*>&) const;
    void GetAllObjetosAparcablesSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&,
                                            QList<const ZCMapObjeto*>&) const;
    void GetAllIDObjetos(EMITipoMapObjeto, QList<ZCIdentificadorRef>&) const;
    void GetAllIDObjetos(EMITipoMapObjeto, const ZCIdentificadorRef& tabla, QList<ZCIdentificadorRef>&) const;
    void GetAllIDObjetosDisparables(QList<ZCIdentificadorTotal>&) const;
    void GetAllIDObjetosManejadorCreable(QList<ZCIdentificadorTotal>&) const;
    void GetAllIDObjetosAparcables(QList<ZCIdentificadorTotal>&) const;

    /// Another number whenever a box has changed: lists of objects kept from before are old.
    static quint64 GetVersionObjetos();

    // The same as choice lists; `ninguno` puts the 'none' choice first.
    void GetAllObjetos(EMITipoMapObjeto, ZCEnumList&, bool ninguno) const;
    void GetAllObjetos(EMITipoMapObjeto, const ZCIdentificadorRef& tabla, ZCEnumList&, bool ninguno) const;
    void GetAllObjetosIdTotal(EMITipoMapObjeto, ZCEnumList&, bool ninguno) const;
    void GetAllObjetosIdTotal(EMITipoMapObjeto, const ZCIdentificadorRef& tabla, ZCEnumList&, bool ninguno) const;
    void GetAllObjetosPuntoInsercion(EMITipoMapObjeto, const ZCIdentificadorRef& tabla, ZCEnumList&,
                                     bool ninguno) const;
    void GetAllObjetosPuntoInsercionIdTotal(EMITipoMapObjeto, const ZCIdentificadorRef& tabla, ZCEnumList&,
                                            bool ninguno) const;
    void GetAllObjetosDisparables(ZCEnumList&, bool ninguno) const;
    void GetAllObjetosManejadorCreable(ZCEnumList&, bool ninguno) const;
    void GetAllObjetosAparcables(ZCEnumList&, bool ninguno) const;
    void GetAllObjetosDisparablesSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&,
                                             bool ninguno) const;
    void GetAllObjetosAparcablesSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&,
                                            bool ninguno) const;
    void GetAllObjetosSegunOrigen(EMITipoMapObjeto, EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&,
                                  bool ninguno) const;
    void GetAllObjetosSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&, bool ninguno) const;
    void GetAllObjetosSegunDestino(EMITipoMapObjeto, EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&,
                                   bool ninguno) const;
    void GetAllObjetosSegunDestino(EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&, bool ninguno) const;

    // Analyses of this box alone
    void GetObjetosParaInsertarEn(EMITipoMapObjeto, const ZCIdentificadorRef& destino,
                                  QList<const ZCMapObjeto*>&) const;
    void GetObjetosQueUsanElScript(const QString& senda, QList<ZCIdentificadorTotal>&) const;
    void GetObjetosQueLoUsan(const ZCIdentificadorTotal&, QList<ZCIdentificadorTotal>&) const;
    void GetObjetosQueLoUsan(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&) const;
    void GetObjetosQueLoUsan(const ZCIdentificadorTotal&, QList<ZCIdentificadorTotalConUsos>&) const;
    void GetObjetosQueLoUsan(const ZCMapObjeto*, QList<ZCIdentificadorTotalConUsos>&) const;
    /// The caller owns the nodes.
    bool GetObjetosConErrores(QList<ZCMapErrorInfo*>&) const;
    void GetObjetosByContent(const QString& texto, ZCFoundMapObjetos&, Qt::CaseSensitivity) const override;
    void GetAllObjetosByContent(const QString& texto, ZCFoundMapObjetos&, Qt::CaseSensitivity) const;

    // Renames, called by the box store
    bool OnChangeIDMapObjeto(EMITipoMapObjeto, const ZCIdentificadorRef& viejo, const ZCIdentificadorRef& nuevo);
    bool OnChangeIDMapObjeto(ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDCampo(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDIndice(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDHistorico(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDFuncionDll(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);

    // The macro "(CurrentProject)" in script paths and texts
    void ResolverMacrosJavaScript();
    void ResolverMacrosJavaScript_BankDir(ZCBankDir*);
    void ResolverMacrosJavaScript_Objeto(ZCMapObjeto*);
    /// Empty when the text holds no macro.
    QByteArray ResolverMacrosJavaScript_Text(const QByteArray&) const;
    bool ResolverMacrosJavaScript_Formula(const ZCFormula&, ZCFormula&) const;
    bool ResolverMacrosJavaScript_Path(QString&) const;
    bool PonerMacrosJavaScript_Path(QString&) const;

signals:
    /// The plural links that derive from this box's tables are no longer right.
    void signalMapHistoricoAfectado();

protected:
    void OlvidaDerivado() const override;
    void SetCompleta(ECajaTipo);

private:
    friend class ZCMapEstibador;
    struct Editable;

    void PonID(const QString&);
    QString NuevoID() const;
    void CopiaDe(const ZCMapCaja&);
    template<class T>
    void Cambia(T& campo, const T& valor);
    ZCMapObjeto* Archiva(ZCMapObjeto*);
    bool LeeCabecera(QDataStream&, quint8& formato);
    bool LeeTodo(QDataStream&);
    /// This box, then those above it.
    QList<const ZCMapCaja*> Familia() const;
    /// Calls `f` for each object of a container, by kind and identifier. `f` may change the container.
    template<class F>
    static void CadaObjeto(const ZCContenedorMapObjetos& contenedor, F f)
    {
        for (EMITipoMapObjeto kind : contenedor.GetTiposSubcajas()) {
            const ZCSubcaja* subcaja = contenedor.GetSubcaja(kind);
            const ZCSubcaja objetos = subcaja ? *subcaja : ZCSubcaja();
            for (ZCMapObjeto* objeto : objetos)
                f(objeto);
        }
    }
    template<class F>
    void CadaObjeto(F f) const
    {
        CadaObjeto(*this, f);
    }
    /// Whether `f` changed at least one object; all are asked.
    template<class F>
    bool CambiaObjetos(F f) const
    {
        bool cambiado = false;
        CadaObjeto([&](ZCMapObjeto* objeto) { cambiado |= f(objeto); });
        return cambiado;
    }

    ECajaTipo m_tipo = cajaDatos;
    bool m_completa = false;
    QString m_id;
    QString m_alias;
    quint32 m_build = 0;
    QDateTime m_fechaBuild;
    QString m_nombre;
    QString m_version;
    qint32 m_reservado = 0;
    QString m_comentarios;
    ZCImagen m_icono32;
    ZCImagen m_icono64;
    QStringList m_idHeredadas;
    QStringList m_nombreHeredadas;
    QStringList m_versionHeredadas;
    ZCGestorPaletas m_paletas;
    QMap<QString, QFont> m_fuentes;
    QList<QLocale> m_idiomas;
    mutable QByteArray m_password;
    ZCProyectoCarpeta m_proyecto;
    ZCBankDir m_bank;

    const ZCSitio* m_sitio = nullptr;
    int m_nivelDiagrama = 0;
    quint32 m_buildServidor = 0;
    bool m_abierta = false;
    QList<ZCMapCaja*> m_heredadas;
    mutable std::mutex m_mutex; ///< the lock holder's name
    std::atomic<bool> m_bloqueada{false};
    QString m_quienBloquea;
    QPointer<ZCProyectoCarpeta> m_carpetaActual;
    bool m_carpetaAlLado = false;
    bool m_vaciando = false; ///< all objects go at once: folders and recent objects are dealt with as a whole
    mutable QList<const ZCMapObjeto*> m_recientes;
    QByteArray m_passwordIntroducida;
    mutable bool m_passwordControlada = false;
    mutable std::atomic<QObject*> m_info{nullptr}; ///< a ZCInfoProjectForScript
};

/// A change of marks that only hold while the box is loaded, as those of the debugger. Where nobody holds the lock, the
/// box is as unlocked and as unmodified afterwards as it was before.
class CambioPasajero
{
public:
    explicit CambioPasajero(ZCMapCaja* caja) : m_caja(caja && !caja->EstaBloqueada() ? caja : nullptr)
    {
        if (m_caja)
            m_caja->SetBloqueada(true);
    }
    ~CambioPasajero()
    {
        if (!m_caja)
            return;
        m_caja->SetUnModified();
        m_caja->SetBloqueada(false);
    }
    CambioPasajero(const CambioPasajero&) = delete;
    CambioPasajero& operator=(const CambioPasajero&) = delete;

private:
    ZCMapCaja* const m_caja;
};
