#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One column of a table: its type, its bytes in the record, its formula, and the record it points to.

/// What a field holds.
enum EMITipoCampo : int {
    tcAlfa256 = 0,
    tcAlfa128,
    tcAlfa64,
    tcAlfa40,
    tcAlfaLatin1,
    tcAlfaUtf16,
    tcNumerico,
    tcFecha,
    tcHora,
    tcTiempo,
    tcBooleano,
    tcObjeto,
    tcFormulaNumerica,
    tcFormulaAlfabetica,
    tcFormulaFecha,
    tcFormulaTiempo,
    tcFormulaPlural,
    tcFormulaDinamica,
    tcPunteroVirtual
};
extern const ZCNombresEnum _apszMOCampoTipos;

/// How a field reaches another record.
enum EMITipoCampoPuntero : int {
    cpNinguno = 0,
    cpMaestro,
    cpEstatica,
    cpIndirectoReal,
    cpIndirectoVirtual,
    cpSingularPorPosicion,
    cpSingularPorIndice,
    cpHermanoContiguo,
    cpMaestroExtension
};
extern const ZCNombresEnum _apszMOCampoTiposPunteros;

/// Content of a field of type tcObjeto; coNinguno for every other type.
enum EMITipoCampoObjeto : int { coNinguno = -1, coDibujo = 0, coTexto, coTextoEnriquecido, coBinario, coFormula };
extern const ZCNombresEnum _apszMOCampoTiposObjetos;

/// How the code field gets the value of a new record.
enum EMIModoGenerarClaves : int { gclNo = 0, gclSiguiente, gclContador };
extern const ZCNombresEnum _apszMOCampoModosGenerarClave;

enum EMIDireccionHermanoCampo : int { dirAnterior = 0, dirSiguiente };
extern const ZCNombresEnum _apszMOCampoDireccionesHermano;

/// Key comparison that resolves a link of type cpSingularPorIndice.
enum EMIModoBuscarCampo : int {
    mbuIgual = 0,
    mbuIgualOMayor,
    mbuIgualOMenor,
    mbuMayor,
    mbuMenor,
    mbuPrimero,
    mbuUltimo
};
extern const ZCNombresEnum _apszMOCampoModosBuscar;

// clang-format off
/// The properties, by index.
enum : int {
    Campo_TipoEnlace, Campo_TablaEstaticaEnlazada, Campo_TablaEnlazada, Campo_CampoPadre, Campo_DarAltaSiNoExiste,
    Campo_PedirConfirmacionAlta, Campo_TuboFichaParaAlta, Campo_Tipo, Campo_Objeto, Campo_Formula,
    Campo_ContenidoInicial, Campo_Longitud, Campo_Decimales, Campo_Signo, Campo_Minimo, Campo_Maximo,
    Campo_GeneraClave, Campo_IndiceHermano, Campo_PartesComunes, Campo_Direccion, Campo_IndicePuntero, Campo_Plural,
    Campo_ModoBuscar, Campo_Resolucion, Campo_VariableContador, Campo_Informacion,
    Campo_NumeroPropiedades
};

inline EMITipoCampoPuntero GetTipoCampoPuntero(const ZCMapObjeto* o) { return EMITipoCampoPuntero(o->Propiedad<qint8>(Campo_TipoEnlace)); }
inline bool SetTipoCampoPuntero(ZCMapObjeto* o, EMITipoCampoPuntero v) { return o->SetDataPropiedad(Campo_TipoEnlace, qint8(v)); }
inline const ZCIdentificadorRef& GetIDTablaEstaticaEnlazada(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Campo_TablaEstaticaEnlazada); }
inline bool SetIDTablaEstaticaEnlazada(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Campo_TablaEstaticaEnlazada, v); }
inline bool SetIDTablaEnlazada(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Campo_TablaEnlazada, v); }
inline const ZCIdentificadorPrimario& GetIDCampoPadre(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Campo_CampoPadre); }
inline bool SetIDCampoPadre(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Campo_CampoPadre, v); }
inline EMITipoCampo GetTipoCampo(const ZCMapObjeto* o) { return EMITipoCampo(o->Propiedad<qint8>(Campo_Tipo)); }
inline EMITipoCampoObjeto GetTipoCampoObjeto(const ZCMapObjeto* o) { return EMITipoCampoObjeto(o->Propiedad<qint8>(Campo_Objeto)); }
inline bool SetTipoCampoObjeto(ZCMapObjeto* o, EMITipoCampoObjeto v) { return o->SetDataPropiedad(Campo_Objeto, qint8(v)); }
inline bool TieneFormulaCampo(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Campo_Formula).isEmpty(); }
inline const ZCFormula& GetFormulaCampo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Campo_Formula); }
inline bool SetFormulaCampo(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Campo_Formula, v); }
inline bool TieneContenidoInicialCampo(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Campo_ContenidoInicial).isEmpty(); }
inline const ZCFormula& GetContenidoInicialCampo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Campo_ContenidoInicial); }
inline bool SetContenidoInicialCampo(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Campo_ContenidoInicial, v); }
inline int GetLongitudCampo(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Campo_Longitud); }
inline int GetDecimalesCampo(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Campo_Decimales); }
inline bool SetDecimalesCampo(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Campo_Decimales, quint8(v)); }
inline bool GetSignoCampo(const ZCMapObjeto* o) { return o->Propiedad<bool>(Campo_Signo); }
inline bool SetSignoCampo(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Campo_Signo, v); }
inline double GetMinimoCampo(const ZCMapObjeto* o) { return o->Propiedad<double>(Campo_Minimo); }
inline bool SetMinimoCampo(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Campo_Minimo, v); }
inline double GetMaximoCampo(const ZCMapObjeto* o) { return o->Propiedad<double>(Campo_Maximo); }
inline bool SetMaximoCampo(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Campo_Maximo, v); }
inline EMIModoGenerarClaves GetModoGenerarClave(const ZCMapObjeto* o) { return EMIModoGenerarClaves(o->Propiedad<qint8>(Campo_GeneraClave)); }
inline bool SetModoGenerarClave(ZCMapObjeto* o, EMIModoGenerarClaves v) { return o->SetDataPropiedad(Campo_GeneraClave, qint8(v)); }
inline const ZCIdentificadorPrimario& GetIDIndiceHermanoCampo(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Campo_IndiceHermano); }
inline bool SetIDIndiceHermanoCampo(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Campo_IndiceHermano, v); }
inline int GetNumeroPartesComunesHermanoCampo(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Campo_PartesComunes); }
inline bool SetNumeroPartesComunesHermanoCampo(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Campo_PartesComunes, quint8(v)); }
inline EMIDireccionHermanoCampo GetDireccionHermanoCampo(const ZCMapObjeto* o) { return EMIDireccionHermanoCampo(o->Propiedad<qint8>(Campo_Direccion)); }
inline bool SetDireccionHermanoCampo(ZCMapObjeto* o, EMIDireccionHermanoCampo v) { return o->SetDataPropiedad(Campo_Direccion, qint8(v)); }
inline const ZCIdentificadorPrimario& GetIDIndicePunteroIndirectoCampo(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Campo_IndicePuntero); }
inline bool SetIDIndicePunteroIndirectoCampo(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Campo_IndicePuntero, v); }
inline const ZCIdentificadorPrimario& GetIDHistoricoDeSingularCampo(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Campo_Plural); }
inline bool SetIDHistoricoDeSingularCampo(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Campo_Plural, v); }
inline EMIModoBuscarCampo GetModoBuscarCampo(const ZCMapObjeto* o) { return EMIModoBuscarCampo(o->Propiedad<qint8>(Campo_ModoBuscar)); }
inline bool SetModoBuscarCampo(ZCMapObjeto* o, EMIModoBuscarCampo v) { return o->SetDataPropiedad(Campo_ModoBuscar, qint8(v)); }
inline const QList<ZCFormula>& GetFormulasDeResolucionCampo(const ZCMapObjeto* o) { return o->Propiedad<QList<ZCFormula>>(Campo_Resolucion); }
inline bool SetFormulasDeResolucionCampo(ZCMapObjeto* o, const QList<ZCFormula>& v) { return o->SetDataPropiedad(Campo_Resolucion, v); }

/// Also adjusts the length to the type.
bool SetTipoCampo(ZCMapObjeto*, EMITipoCampo);
inline bool SetTipoCampoOnly(ZCMapObjeto* o, EMITipoCampo v) { return o->SetDataPropiedadOnly(Campo_Tipo, qint8(v)); }
inline bool SetLongitudCampo(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Campo_Longitud, quint16(v)); }
inline bool SetLongitudCampoOnly(ZCMapObjeto* o, int v) { return o->SetDataPropiedadOnly(Campo_Longitud, quint16(v)); }
/// The table that the field reaches. A link to a sibling reaches the field's own table.
ZCIdentificadorRef GetIDTablaEnlazada(const ZCMapObjeto*);
/// Null when it is not loaded.
ZCMapObjeto* GetMapTablaEnlazada(const ZCMapObjeto*);
ZCMapObjeto* GetMapIndicePunteroIndirectoCampo(const ZCMapObjeto*);
QString GetIDLegibleTablaEnlazada(const ZCMapObjeto*);
QString GetIDLegibleTablaEstaticaEnlazada(const ZCMapObjeto*);
inline QString GetDescripcionTipoCampo(const ZCMapObjeto* o) { return _apszMOCampoTipos.Texto(GetTipoCampo(o)); }
inline QString GetDescripcionTipoCampoPuntero(const ZCMapObjeto* o) { return _apszMOCampoTiposPunteros.Texto(GetTipoCampoPuntero(o)); }
inline QString GetDescripcionTipoCampoObjeto(const ZCMapObjeto* o) { return _apszMOCampoTiposObjetos.Texto(GetTipoCampoObjeto(o)); }
inline QString GetDescripcionModoGenerarClave(const ZCMapObjeto* o) { return _apszMOCampoModosGenerarClave.Texto(GetModoGenerarClave(o)); }
inline QString GetDescripcionDireccionHermanoCampo(const ZCMapObjeto* o) { return _apszMOCampoDireccionesHermano.Texto(GetDireccionHermanoCampo(o)); }
inline QString GetDescripcionModoBuscarCampo(const ZCMapObjeto* o) { return _apszMOCampoModosBuscar.Texto(GetModoBuscarCampo(o)); }
inline void GetMimeSourceIcosTipoCampo(EMITipoCampo v, QString& ruta) { ruta = _apszMOCampoTipos.Icono(v); }
inline void GetMimeSourceIcosTipoCampoPuntero(EMITipoCampoPuntero v, QString& ruta) { ruta = _apszMOCampoTiposPunteros.Icono(v); }
inline void GetMimeSourceIcosTipoCampoObjeto(EMITipoCampoObjeto v, QString& ruta) { ruta = _apszMOCampoTiposObjetos.Icono(v); }
void GetMimeSourceIcosCampo(const ZCMapObjeto*, QString& ruta);
/// The link leads to a record, not to an item of a static table.
inline bool EsPunteroATabla(EMITipoCampoPuntero v) { return v == cpMaestro || (v >= cpIndirectoReal && v <= cpMaestroExtension); }
inline bool EsCampoAlfabetico(EMITipoCampo v) { return v >= tcAlfa256 && v <= tcAlfaUtf16; }
inline bool EsCampoFormula(EMITipoCampo v) { return v >= tcFormulaNumerica && v <= tcFormulaDinamica; }
inline bool EsCampoIndexable(EMITipoCampo v) { return v >= tcAlfa256 && v <= tcObjeto; }
unsigned int GetDefaultLongitudCampo(EMITipoCampo);
bool EsLongitudCampoFija(EMITipoCampo);
inline bool EsLongitudCampoFija(const ZCMapObjeto* o) { return EsLongitudCampoFija(GetTipoCampo(o)); }
/// The nearest length in whole blocks of the type's alphabet; it may be 0.
unsigned short CalculaLongitudCampoAjustada(EMITipoCampo, unsigned short);
/// The shortest that holds a value.
int GetLongitudMinimaCampo(EMITipoCampo);
void AjustaLongitudCampo(ZCMapObjeto*);
void AjustaMinimoMaximoCampo(ZCMapObjeto*);
/// What the length, sign and decimals can hold.
void CalculaRangosMinimoMaximoCampo(const ZCMapObjeto*, double& minimo, double& maximo);
/// The range in force: the stored one, cut to what the field can hold, else all that it can hold.
void GetRangosMinimoMaximoCampo(const ZCMapObjeto*, double& minimo, double& maximo);
bool EstaDentroDelRangoDelCampo(const ZCMapObjeto*, double);
/// Capacity in characters.
int GetLongitudCampoEnMemoria(const ZCMapObjeto*);
int GetLongitudMaximaCampo(const ZCMapObjeto*);
/// Display width in characters.
int GetLongitudVisualIdealCampo(const ZCMapObjeto*);
/// Makes type, length and linked table of a link field follow its link.
void AjustaInfoCampoPuntero(ZCMapObjeto*);
bool IsOKInfoCampoPuntero(const ZCMapObjeto*);
/// Marks the index whose keys a link stores, if it does: such an index looks after its links when it changes.
void MarcaIndiceEnlazado(const ZCMapObjeto* campo);
/// The links of the box that store keys of a marked index take their length.
void AjustaEnlacesIndirectos(const ZCMapObjeto* indice);
/// A table or field has got a name that links or indexes may have said already: from now on they mean it.
void DespiertaEnlaces(const ZCMapObjeto* tablaOCampo);
/// A pointer to a sub-master table needs one to the parent of that record: both together name the record.
bool AdmiteCampoPadre(const ZCMapObjeto*);
ZCMapObjeto* GetMapCampoPadre(const ZCMapObjeto*);
/// The parent fields, outermost first; false when the chain leads to a missing field or back to one that it has passed.
bool GetIDCamposAscendientes(const ZCMapObjeto*, QList<ZCIdentificadorPrimario>&);
/// The initial content reads another field.
bool DependeDeOtrosCampos(const ZCMapObjeto*);
bool CampoPunteroIndirectoDependeDelCampo(const ZCMapObjeto* puntero, const ZCMapObjeto* campo);
bool CampoPunteroSingularDePluralDependeDelCampo(const ZCMapObjeto* puntero, const ZCMapObjeto* campo);
// clang-format on

// Called by the object itself.
bool OnDeleteCampo(ZCMapObjeto*);
bool IsEnablePropiedadCampo(int, ZCMapObjeto*);
bool IsVisiblePropiedadCampo(int, ZCMapObjeto*);
bool PreSetPropiedadCampo(int, ZCMapObjeto*, void*);
void PostSetPropiedadCampo(int, ZCMapObjeto*);
void GetTablaPropiedadCampo(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadCampo(int, ZCMapObjeto*, ZCEnumList&);
void AutoCalculaPropiedadCampo(int, ZCMapObjeto*);
ZCMapObjeto* GetObjetoPropiedadCampo(int, const ZCMapObjeto*);
void GetErroresCampo(const ZCMapObjeto*, ZCMapErrorInfo*);
