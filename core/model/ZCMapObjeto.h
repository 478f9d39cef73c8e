#pragma once

#include "core/model/MapInfo.h"
#include "core/model/ZCContenedorMapObjetos.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCValoresPropiedades.h"
#include "core/values/ZCIdentificadorRef.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QList>
#include <QPair>
#include <QRegion>
#include <QVariant>

#include <atomic>

class ZCColor;
class ZCEnumList;
class ZCFont;
class ZCFormula;
class ZCIdentificadorTotalConUsos;
class ZCImagen;
class ZCInfoObjectForScript;
class ZCInfoTableObjectForScript;
class ZCMapCaja;
class ZCMapErrorInfo;
enum EMISignalEventoConnect : int;

using ZCListaCampoFormula = QList<QPair<ZCIdentificadorPrimario, ZCFormula>>;

/// The data type of the properties that are kept as a C++ type; of texts the plain one.
constexpr EMITipoDeDato TipoDeDatoDe(const ZCIdentificadorPrimario*) { return tdIdentificador; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCIdentificadorRef*) { return tdReferencia; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCIdentificadorTotal*) { return tdReferenciaTotal; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCStringsMapIdiomas*) { return tdTextosIdiomas; }
constexpr EMITipoDeDato TipoDeDatoDe(const QString*) { return tdTexto; }
constexpr EMITipoDeDato TipoDeDatoDe(const QStringList*) { return tdListaTextos; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCFormula*) { return tdFormula; }
constexpr EMITipoDeDato TipoDeDatoDe(const QList<ZCFormula>*) { return tdListaFormulas; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCListaCampoFormula*) { return tdListaCampoFormula; }
constexpr EMITipoDeDato TipoDeDatoDe(const bool*) { return tdBool; }
constexpr EMITipoDeDato TipoDeDatoDe(const double*) { return tdDouble; }
constexpr EMITipoDeDato TipoDeDatoDe(const qint8*) { return tdInt8; }
constexpr EMITipoDeDato TipoDeDatoDe(const quint8*) { return tdUInt8; }
constexpr EMITipoDeDato TipoDeDatoDe(const qint16*) { return tdInt16; }
constexpr EMITipoDeDato TipoDeDatoDe(const quint16*) { return tdUInt16; }
constexpr EMITipoDeDato TipoDeDatoDe(const qint32*) { return tdInt32; }
constexpr EMITipoDeDato TipoDeDatoDe(const quint32*) { return tdUInt32; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCColor*) { return tdColor; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCFont*) { return tdFont; }
constexpr EMITipoDeDato TipoDeDatoDe(const ZCImagen*) { return tdImagen; }
constexpr EMITipoDeDato TipoDeDatoDe(const QRegion*) { return tdRegion; }

/// Every project object of every kind: a table, a field, a form, an instruction. Its kind's row (ZCMapInfo) says what
/// properties, sub-objects and rules it has; other code reads and writes properties through the free accessors of
/// core/kinds. It belongs to the box or object that holds it. Objects name each other by text, never by pointer.
class ZCMapObjeto : public ZCContenedorMapObjetos
{
    Q_OBJECT
public:
    /// Under its kind's default identifier.
    ZCMapObjeto(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind);
    ZCMapObjeto(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id);
    /// A copy without container.
    ZCMapObjeto(const ZCMapObjeto&);
    ~ZCMapObjeto() override;
    /// An object in no box, of the class that its kind has. The caller owns it.
    static ZCMapObjeto* NuevoSuelto(EMITipoMapObjeto kind);
    /// A copy in no box, of the same class. The caller owns it.
    ZCMapObjeto* Copia() const;
    using ZCContenedorMapObjetos::operator=;
    /// Equal to another object of the same kind; the new identifier is carried into all references.
    virtual ZCMapObjeto& operator=(const ZCMapObjeto&);
    /// The same without touching references.
    virtual void SetIgualA_Especial(const ZCMapObjeto&);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;
    /// With the sub-objects of the listed kinds only.
    void SaveBinaryEspecial(QDataStream&, const QList<EMITipoMapObjeto>& kinds) const;

    // Identity
    EMITipoMapObjeto GetTipo() const { return m_info->kind; }
    const ZCMapInfo& GetInfo() const { return *m_info; }
    const ZCIdentificadorPrimario& GetIdentificador() const { return m_id; }
    bool SetIdentificador(const ZCIdentificadorPrimario&, bool renumerar);
    bool SetIdentificadorOnly(const ZCIdentificadorPrimario&, bool renumerar);
    const ZCStringsMapIdiomas& GetNombres() const { return m_nombres; }
    void SetNombres(const ZCStringsMapIdiomas&);
    /// The name in the current language, with its fall-back.
    QString GetNombre() const;
    qint32 GetEstilos() const { return m_estilos; }
    void SetEstilos(qint32);
    bool TieneEstilo(EMIEstiloObjeto bit) const { return quint32(m_estilos) & bit; }
    const QString& GetComentarios() const { return m_comentarios; }
    void SetComentarios(const QString&);
    /// What a table, field or global variable is known by, whatever it is called (Marcas.h). Empty for one that is new.
    const QString& GetMarca() const { return m_marca; }
    /// Marks nothing modified.
    void SetMarca(const QString& marca) { m_marca = marca; }
    void GetFullID(ZCIdentificadorRef&) const;
    ZCIdentificadorRef GetFullID() const;
    void GetFullNombre(QString&) const;
    void GetFullDescriptor(QString&) const;
    QString GetIdRefForJavaScript() const;

    // Place in the tree
    ZCContenedorMapObjetos* GetContenedor() const { return m_contenedor; }
    void SetContenedor(ZCContenedorMapObjetos* contenedor) { m_contenedor = contenedor; }
    /// The owner when it is an object; null below a box.
    ZCMapObjeto* GetObjetoPadre() const;
    ZCMapCaja* GetCaja() const;
    ZCMapObjeto* GetObjetoPrincipal();
    const ZCMapObjeto* GetObjetoPrincipal() const;
    ZCMapObjeto* GetFirstObjetoAscendienteEditableMDI();
    const ZCMapObjeto* GetFirstObjetoAscendienteEditableMDI() const;
    bool EsDescendienteDe(const ZCMapObjeto*) const;
    const ZCSubcaja* GetVariablesLocales() const;
    ZCMapObjeto* GetSubObjetoInsertarEn(const ZCIdentificadorRef&) const;
    bool GetEnlaceHistorico() const { return m_enlaceHistorico; }
    void SetEnlaceHistorico(bool b) { m_enlaceHistorico = b; }

    // Changes
    void SetModified() const override;
    void AseguraEditable() const override;
    bool HayBreakPoints() const override;
    bool RemoveAllBreakPoints() override;
    bool QuitarStopDebug();

    // The kind's row. The static forms answer neutrally for a number that is no kind.
    static int GetNumeroPropiedades(EMITipoMapObjeto);
    static void GetNombrePropiedad(EMITipoMapObjeto, int, QString&);
    static EMITipoDeDato GetTipoDeDatoPropiedad(EMITipoMapObjeto, int);
    static EMITipoMapObjeto GetTipoMapObjetoPropiedad(EMITipoMapObjeto, int);
    static EMITipoEditor GetTipoEditorPropiedad(EMITipoMapObjeto, int);
    static QString GetNombrePropiedadComun(EPropiedadComun);
    static int GetNumeroTiposSubObjetos(EMITipoMapObjeto);
    static EMITipoMapObjeto GetTipoSubObjeto(EMITipoMapObjeto, int);
    static int GetIndexTipoSubObjeto(EMITipoMapObjeto kind, EMITipoMapObjeto sub);
    static bool EsSubObjetoDelObjeto(EMITipoMapObjeto kind, EMITipoMapObjeto sub);
    static void GetMapInfoNombreSingular(EMITipoMapObjeto, QString&);
    static void GetMapInfoNombrePlural(EMITipoMapObjeto, QString&);
    static void GetMapInfoDefaultID(EMITipoMapObjeto, QString&);
    static void GetMapInfoMimeSourceIcos(EMITipoMapObjeto, QString&, int tamano);
    static void GetMapInfoHtml(EMITipoMapObjeto, QString&);
    static quint16 GetMapInfoMagicNumber(EMITipoMapObjeto);
    static quint16 GetMapInfoMagicVer(EMITipoMapObjeto);
    static quint16 GetMapInfoEstilo(EMITipoMapObjeto);
    static quint32 GetEstiloMask(EMITipoMapObjeto);
    static void GetDescripcionesEstilos(QStringList&);
    static bool EsMainObjeto(EMITipoMapObjeto);
    static bool EsSubObjeto(EMITipoMapObjeto);
    static bool EsObjetoAsociadoTabla(EMITipoMapObjeto);
    static bool EsParaCajaDeDatos(EMITipoMapObjeto);
    static bool EsParaCajaDeObjetos(EMITipoMapObjeto);
    static bool EsIdentificadorDisabled(EMITipoMapObjeto);
    static bool EsObjetoAuto(EMITipoMapObjeto);
    static bool EsOrdenFisico(EMITipoMapObjeto);
    static bool PermiteTablaVacia(EMITipoMapObjeto);
    static bool ImpedirAltaManual(EMITipoMapObjeto);
    static bool EsDisparable(EMITipoMapObjeto);
    static bool EsAparcable(EMITipoMapObjeto);
    static bool EsSubObjetoVIP(EMITipoMapObjeto);
    static bool EsOcultarEnPropertyTree(EMITipoMapObjeto);

    int GetNumeroPropiedades() const { return m_info->numPropiedades; }
    void GetNombrePropiedad(int i, QString& s) const { GetNombrePropiedad(GetTipo(), i, s); }
    EMITipoDeDato GetTipoDeDatoPropiedad(int i) const
    {
        return EsPropiedad(i) ? m_info->propiedades[i].tipo : tdNinguno;
    }
    EMITipoMapObjeto GetTipoMapObjetoPropiedad(int i) const
    {
        return EsPropiedad(i) ? m_info->propiedades[i].kind : moNinguno;
    }
    EMITipoEditor GetTipoEditorPropiedad(int i) const
    {
        return EsPropiedad(i) ? m_info->propiedades[i].editor : teNormal;
    }
    int GetNumeroTiposSubObjetos() const { return m_info->numSubobjetos; }
    EMITipoMapObjeto GetTipoSubObjeto(int i) const { return GetTipoSubObjeto(GetTipo(), i); }
    int GetIndexTipoSubObjeto(EMITipoMapObjeto sub) const { return GetIndexTipoSubObjeto(GetTipo(), sub); }
    bool EsSubObjetoDelObjeto(EMITipoMapObjeto sub) const { return EsSubObjetoDelObjeto(GetTipo(), sub); }
    void GetMapInfoNombreSingular(QString& s) const { GetMapInfoNombreSingular(GetTipo(), s); }
    void GetMapInfoNombrePlural(QString& s) const { GetMapInfoNombrePlural(GetTipo(), s); }
    void GetMapInfoDefaultID(QString& s) const { GetMapInfoDefaultID(GetTipo(), s); }
    void GetMapInfoMimeSourceIcos(QString& s, int tamano) const { GetMapInfoMimeSourceIcos(GetTipo(), s, tamano); }
    void GetMapInfoHtml(QString& s) const { GetMapInfoHtml(GetTipo(), s); }
    quint16 GetMapInfoMagicNumber() const { return m_info->magic; }
    quint16 GetMapInfoMagicVer() const { return m_info->GetVersion(); }
    quint16 GetMapInfoEstilo() const { return m_info->estilo; }
    quint32 GetEstiloMask() const { return m_info->estiloMask; }
    bool EsMainObjeto() const { return m_info->estilo & etMainObjeto; }
    bool EsSubObjeto() const { return m_info->estilo & etSubObjeto; }
    bool EsObjetoAsociadoTabla() const { return m_info->estilo & etAsociadoTabla; }
    bool EsParaCajaDeDatos() const { return m_info->estilo & etCajaDeDatos; }
    bool EsParaCajaDeObjetos() const { return m_info->estilo & etCajaDeObjetos; }
    bool EsIdentificadorDisabled() const { return m_info->estilo & etIdentificadorDisabled; }
    /// Also true for an object that the system made, whatever its kind.
    bool EsObjetoAuto() const { return m_estilos < 0 || (m_info->estilo & etAuto); }
    bool EsOrdenFisico() const { return m_info->estilo & etOrdenFisico; }
    bool PermiteTablaVacia() const { return m_info->estilo & etPermiteTablaVacia; }
    bool ImpedirAltaManual() const { return m_info->estilo & etImpedirAltaManual; }
    bool EsDisparable() const { return m_info->estilo & etDisparable; }
    bool EsAparcable() const { return m_info->estilo & etAparcable; }
    bool EsSubObjetoVIP() const { return m_info->estilo & etSubObjetoVIP; }
    bool EsOcultarEnPropertyTree() const { return m_info->estilo & etOcultarEnPropertyTree; }

    bool EsTipoValidoParaContenerlo(EMITipoMapObjeto kind) const override;
    bool IsEnableAltaTipoSubObjeto(EMITipoMapObjeto sub) const;
    EMIOrigenDeDatos GetOrigen(ZCIdentificadorRef&) const;
    EMIOrigenDeDatos GetDestino(ZCIdentificadorRef&) const;
    void OnInitObjeto();
    bool OnDeleteObjeto();

    // Property values, by index. The pointed value has the storage type of the property.
    const void* GetDataPropiedad(int i) const;
    void* GetDataPropiedad(int i);
    template<class T>
    const T& Propiedad(int i) const
    {
#ifdef __SANITIZE_ADDRESS__ // the builds that test
        CompruebaTipo(i, TipoDeDatoDe(static_cast<const T*>(nullptr)));
#endif
        return *static_cast<const T*>(GetDataPropiedad(i));
    }
    /// Whether the property is kept as that type: one C++ type may serve several.
    bool SeGuardaComo(int i, EMITipoDeDato tipo) const;

    bool SetDataPropiedad(int i, const ZCIdentificadorPrimario&);
    bool SetDataPropiedad(int i, const ZCIdentificadorRef&);
    bool SetDataPropiedad(int i, const ZCIdentificadorTotal&);
    bool SetDataPropiedad(int i, const ZCStringsMapIdiomas&);
    bool SetDataPropiedad(int i, const QString&);
    bool SetDataPropiedad(int i, const char*) = delete;
    bool SetDataPropiedad(int i, const QStringList&);
    bool SetDataPropiedad(int i, const ZCFormula&);
    bool SetDataPropiedad(int i, const QList<ZCFormula>&);
    bool SetDataPropiedad(int i, const ZCListaCampoFormula&);
    bool SetDataPropiedad(int i, bool);
    bool SetDataPropiedad(int i, double);
    bool SetDataPropiedad(int i, signed char);
    bool SetDataPropiedad(int i, unsigned char);
    bool SetDataPropiedad(int i, short);
    bool SetDataPropiedad(int i, unsigned short);
    bool SetDataPropiedad(int i, int);
    bool SetDataPropiedad(int i, unsigned int);
    bool SetDataPropiedad(int i, const ZCColor&);
    bool SetDataPropiedad(int i, const ZCFont&);
    bool SetDataPropiedad(int i, const ZCImagen&);
    bool SetDataPropiedad(int i, const QRegion&);
    /// Stores without consequences: no PostSet, no mark.
    bool SetDataPropiedadOnly(int i, const ZCIdentificadorPrimario&);
    bool SetDataPropiedadOnly(int i, const ZCIdentificadorRef&);
    bool SetDataPropiedadOnly(int i, const ZCIdentificadorTotal&);
    bool SetDataPropiedadOnly(int i, const ZCStringsMapIdiomas&);
    bool SetDataPropiedadOnly(int i, const QString&);
    bool SetDataPropiedadOnly(int i, const char*) = delete;
    bool SetDataPropiedadOnly(int i, const QStringList&);
    bool SetDataPropiedadOnly(int i, const ZCFormula&);
    bool SetDataPropiedadOnly(int i, const QList<ZCFormula>&);
    bool SetDataPropiedadOnly(int i, const ZCListaCampoFormula&);
    bool SetDataPropiedadOnly(int i, bool);
    bool SetDataPropiedadOnly(int i, double);
    bool SetDataPropiedadOnly(int i, signed char);
    bool SetDataPropiedadOnly(int i, unsigned char);
    bool SetDataPropiedadOnly(int i, short);
    bool SetDataPropiedadOnly(int i, unsigned short);
    bool SetDataPropiedadOnly(int i, int);
    bool SetDataPropiedadOnly(int i, unsigned int);
    bool SetDataPropiedadOnly(int i, const ZCColor&);
    bool SetDataPropiedadOnly(int i, const ZCFont&);
    bool SetDataPropiedadOnly(int i, const ZCImagen&);
    bool SetDataPropiedadOnly(int i, const QRegion&);
    void SetDataPropiedadFrom(int i, const ZCMapObjeto* otro);
    void ClearDataPropiedad(int i);

    bool EsDatoApropiado(int i, EMITipoDeDato tipo, void* valor);
    bool EsIgualDataPropiedad(int i, const void* valor) const;
    QString GetDataPropiedadTextoEnum(int i) const;
    QString GetDataPropiedadDescripcionString(int i) const;
    QVariant variantDataPropiedad(int i) const;

    bool IsEnablePropiedad(int i) const;
    bool IsVisiblePropiedad(int i) const;
    void GetTablaPropiedad(int i, ZCIdentificadorRef&) const;
    void GetItemsPropiedad(int i, ZCEnumList&) const;
    ZCMapObjeto* GetObjetoPropiedad(int i) const;
    EMITipoDeDato ResuelveTipoDeDatoPropiedad(int i) const;
    EMITipoMapObjeto ResuelveTipoMapObjetoPropiedad(int i) const;
    EMITipoEditor ResuelveTipoEditorPropiedad(int i) const;

    /// Copies the values of one version into the next, by index or by the from-to table, where the types agree.
    bool Do_MigracionBasica(quint16 version, const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos,
                            const int* deA = nullptr) const;

    // Control paths: the elements that lead from this object through controls, docks and embedded forms, or, with a dot
    // before them, from the start frame. `hallados` gets the objects that they name.
    const ZCMapObjeto* ObtenerObjetosFromIdCompuestoControl(const QString& senda, QList<const ZCMapObjeto*>&) const;
    const ZCMapObjeto* ObtenerObjetosFromIdCompuestoControl(const QStringList& partes,
                                                            QList<const ZCMapObjeto*>&) const;
    /// Says what does not resolve, and knows the status bar of a frame.
    const ZCMapObjeto* AnalizarIdCompuestoControl(const QString& senda, QList<const ZCMapObjeto*>&,
                                                  QString& error) const;
    /// The bare walk: for each element the object that it names, null for one that only leads on.
    const ZCMapObjeto* SigueSendaControl(const QStringList& partes, QList<const ZCMapObjeto*>& porParte) const;
    /// The same for a whole path; one that begins with a dot gives the start frame for its first element.
    QList<const ZCMapObjeto*> GetObjetosSendaControl(const QString& senda) const;

    // Events
    ZCMapObjeto* GetEventoConnect(EMISignalEventoConnect) const;
    ZCMapObjeto* GetEventoConnect(EMISignalEventoConnect, const QString& control) const;
    ZCMapObjeto* GetEventoConnect(const ZCIdentificadorRef& accion) const;
    ZCMapObjeto* GetEventoSlot(EMISignalEventoConnect) const;
    ZCMapObjeto* GetEventoSlot(EMISignalEventoConnect, const QString& control) const;
    ZCMapObjeto* GetEventoSlotAction(const ZCIdentificadorRef& accion) const;
    bool PuedeCrearVariablesEventParam() const;
    bool CreaVariablesEventParam(QList<ZCMapObjeto*>& creadas);
    bool ManejaProgressBar() const;

    // Renames: each rewrites what this object and its sub-objects say of the renamed one.
    virtual bool OnChangeIDMapObjeto(EMITipoMapObjeto, const ZCIdentificadorRef& viejo,
                                     const ZCIdentificadorRef& nuevo);
    virtual bool OnChangeIDMapObjeto(ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo);
    virtual bool OnChangeIDSubObjeto(EMITipoMapObjeto, const ZCIdentificadorPrimario& viejo,
                                     const ZCIdentificadorPrimario& nuevo);
    virtual bool OnChangeIDCampo(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    virtual bool OnChangeIDIndice(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    virtual bool OnChangeIDHistorico(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    virtual bool OnChangeIDFuncionDll(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);

    // Usage, search and validation
    bool UsasElScript(const QString& senda) const;
    bool UsasElObjeto(const ZCIdentificadorTotal&) const;
    bool UsasElObjeto(const ZCIdentificadorTotal&, ZCIdentificadorTotalConUsos&) const;
    bool UsasElObjeto(const ZCMapObjeto*) const;
    bool UsasElObjeto(const ZCMapObjeto*, ZCIdentificadorTotalConUsos&) const;
    virtual void GetObjetosQueUsas(QList<ZCIdentificadorTotal>&) const;
    virtual void GetObjetosQueUsas(QList<ZCIdentificadorTotalConUsos>&) const;
    void GetObjetosQueUsas(EMITipoMapObjeto, QList<ZCIdentificadorRef>&) const;
    void GetObjetosQueUsasDeTuCaja(QList<ZCIdentificadorTotal>&) const;
    void GetObjetosByContent(const QString& texto, ZCFoundMapObjetos&, Qt::CaseSensitivity) const override;
    bool GetErrores(ZCMapErrorInfo*) const;
    bool IsObjetoVisible(EMITipoMapObjeto, const ZCIdentificadorRef&) const;

    // Script views, made on first use and owned here.
    ZCInfoObjectForScript* GetObjectInfo() const;
    ZCInfoTableObjectForScript* GetTableInfo() const;

    /// Run-time state of an action, driven by processes: bit 0 enabled, bit 1 visible.
    bool IsActionEnabled() const { return m_estadoRun.load(std::memory_order_relaxed) & actionEnabled; }
    bool IsActionVisible() const { return m_estadoRun.load(std::memory_order_relaxed) & actionVisible; }
    void SetActionEnabled(bool);
    void SetActionVisible(bool);

protected:
    ZCMapObjeto(ZCContenedorMapObjetos* contenedor, const ZCMapInfo& info, const ZCIdentificadorPrimario& id);
    void OlvidaDerivado() const override;

signals:
    /// An action was enabled (0), disabled (1), shown (2) or hidden (3) by a process.
    void signalRun(int nSignal);

private:
    friend class ZCContenedorMapObjetos;

    /// Bits of the run-time state. The last two keep what ManejaProgressBar found.
    enum EEstadoRun : int {
        actionEnabled = 1,
        actionVisible = 2,
        estadoPropio = 31,
        progresoVisto = 32,
        progresoManejado = 64
    };

    template<class T>
    bool SetDato(int i, EMITipoDeDato tipo, const T& valor, bool consecuencias);
    bool EsPropiedad(int i) const { return i >= 0 && i < m_info->numPropiedades; }
    bool EsCalculada(int i) const { return EsPropiedad(i) && m_info->propiedades[i].editor == teCalculada; }
    void Calcula(int i) const;
    bool EsEditable() const;
    void CopiaDatosDe(const ZCMapObjeto&);
    void SaveDatos(QDataStream&) const;
    void LoadBinaryDataPropiedadesFromVersion_Migracion(quint16 version, QDataStream&);
    void OlvidaVistasScript();
    /// The loaded table whose fields a property names; null without one.
    const ZCMapObjeto* GetMapTablaPropiedad(int i) const;
    /// Ends the program: some accessor reads a property as what it is not.
    void CompruebaTipo(int i, EMITipoDeDato tipo) const;

    template<class P, class S>
    bool Renombra(P propiedad, S subobjeto);
    template<class T>
    bool Reescribe(int i, const T& valor);
    template<class F>
    bool CambiaFormulas(int i, F cambia);
    bool CambiaSendaControl(int i, const ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo);
    bool CambiaIDEnTabla(int i, EMITipoMapObjeto, const ZCIdentificadorRef& vieja,
                         const ZCIdentificadorPrimario& nuevo);
    bool DeboCheckearFormulas(const ZCMapObjeto*) const;
    bool OnChangeIDMapObjeto_CheckFormula(ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCFormula*, ZCFormula&,
                                          const ZCMapObjeto* tabla) const;
    bool OnChangeIDMapObjeto_CheckFormula(EMITipoMapObjeto, const ZCIdentificadorRef&, const ZCIdentificadorRef&,
                                          const ZCFormula*, ZCFormula&) const;
    bool OnUsasMapObjetoEnFormula(const ZCMapObjeto*, const ZCFormula*, const ZCMapObjeto* tabla) const;
    template<class F>
    void RecorreFormulas(int i, F formula) const;
    template<class F>
    bool RecorreUsos(const ZCMapObjeto* usado, F uso) const;
    template<class F>
    void RecorreMenciones(F mencion) const;
    void GetErroresPropiedad(int i, ZCMapErrorInfo*) const;
    void GetErroresFormulas(int i, const QList<ZCFormula>&, bool numeradas, ZCMapErrorInfo*) const;
    void ControlaErrorReferencia(int i, EMITipoMapObjeto, const ZCIdentificadorRef&, ZCMapErrorInfo*) const;
    void ControlaErrorObjetoNoVisible(int propiedad, EMITipoMapObjeto, const ZCIdentificadorRef&,
                                      ZCMapErrorInfo*) const;

    const ZCMapInfo* m_info;
    ZCContenedorMapObjetos* m_contenedor;
    ZCIdentificadorPrimario m_id;
    ZCStringsMapIdiomas m_nombres;
    QString m_comentarios;
    QString m_marca;
    ZCValoresPropiedades m_valores;
    qint32 m_estilos = 0;
    int m_posicion = 0; ///< in the container's list; kept by the container
    bool m_enlaceHistorico = false;
    mutable std::atomic<int> m_estadoRun{estadoPropio};
    mutable std::atomic<QObject*> m_infoObjeto{nullptr};
    mutable std::atomic<QObject*> m_infoTabla{nullptr};
};

/// The object stream. An object that cannot be read leaves the stream with the status ReadCorruptData.
QDataStream& operator<<(QDataStream&, const ZCMapObjeto&);
QDataStream& operator>>(QDataStream&, ZCMapObjeto&);

/// The property table of a kind, null for a number that is no kind.
const ZCMapPropiedad* GetMapPropiedad(EMITipoMapObjeto);

void SortMapObjetosById(QList<ZCMapObjeto*>&);
void SortMapObjetosById(QList<const ZCMapObjeto*>&);
void SortMapObjetosByIdRef(QList<ZCMapObjeto*>&);
void SortMapObjetosByIdRef(QList<const ZCMapObjeto*>&);
void SortMapObjetosByName(QList<ZCMapObjeto*>&);
void SortMapObjetosByName(QList<const ZCMapObjeto*>&);
void SortMapObjetosByNameOrId(QList<ZCMapObjeto*>&);
void SortMapObjetosByNameOrId(QList<const ZCMapObjeto*>&);

Q_DECLARE_METATYPE(const ZCMapObjeto*)
