#include "core/kinds/Campo.h"

bool IsEnablePropiedadCampo(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadCampo(int, ZCMapObjeto*) { return true; }
bool PreSetPropiedadCampo(int, ZCMapObjeto*, void*) { return true; }
void PostSetPropiedadCampo(int, ZCMapObjeto*) {}
void GetTablaPropiedadCampo(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadCampo(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadCampo(int, ZCMapObjeto*) {}
ZCMapObjeto* GetObjetoPropiedadCampo(int, const ZCMapObjeto*) { return nullptr; }

bool SetTipoCampo(ZCMapObjeto*, EMITipoCampo) { return false; }

ZCIdentificadorRef GetIDTablaEnlazada(const ZCMapObjeto* campo)
{
    const ZCIdentificadorRef& tabla = campo->Propiedad<ZCIdentificadorRef>(Campo_TablaEnlazada);
    QString caja;
    ZCIdentificadorPrimario id;
    tabla.Partir(caja, id);
    const ZCMapObjeto* propia = campo->GetObjetoPadre();
    return id.IsEmpty() && propia && GetTipoCampoPuntero(campo) == cpHermanoContiguo ? propia->GetFullID() : tabla;
}

QString GetIDLegibleTablaEnlazada(const ZCMapObjeto*) { return {}; }
QString GetIDLegibleTablaEstaticaEnlazada(const ZCMapObjeto*) { return {}; }
void GetMimeSourceIcosCampo(const ZCMapObjeto*, QString&) {}
unsigned int GetDefaultLongitudCampo(EMITipoCampo) { return 0; }
bool EsLongitudCampoFija(EMITipoCampo) { return false; }
unsigned short CalculaLongitudCampoAjustada(EMITipoCampo, unsigned short) { return 0; }
void AjustaLongitudCampo(ZCMapObjeto*) {}
void AjustaMinimoMaximoCampo(ZCMapObjeto*) {}
void CalculaRangosMinimoMaximoCampo(const ZCMapObjeto*, double&, double&) {}
void GetRangosMinimoMaximoCampo(const ZCMapObjeto*, double&, double&) {}
bool EstaDentroDelRangoDelCampo(const ZCMapObjeto*, double) { return false; }
int GetLongitudCampoEnMemoria(const ZCMapObjeto*) { return 0; }
int GetLongitudMaximaCampo(const ZCMapObjeto*) { return 0; }
int GetLongitudVisualIdealCampo(const ZCMapObjeto*) { return 0; }
void AjustaInfoCampoPuntero(ZCMapObjeto*) {}
bool IsOKInfoCampoPuntero(const ZCMapObjeto*) { return true; }
bool GetIDCamposAscendientes(const ZCMapObjeto*, QList<ZCIdentificadorPrimario>&) { return false; }
bool DependeDeOtrosCampos(const ZCMapObjeto*) { return false; }
bool CampoPunteroIndirectoDependeDelCampo(const ZCMapObjeto*, const ZCMapObjeto*) { return false; }
bool CampoPunteroSingularDePluralDependeDelCampo(const ZCMapObjeto*, const ZCMapObjeto*) { return false; }
