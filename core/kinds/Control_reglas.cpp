#include "core/kinds/Control.h"

void OnInitControl(ZCMapObjeto*) {}
bool IsVisiblePropiedadControl(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadControl(int, ZCMapObjeto*) {}
void GetTablaPropiedadControl(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadControl(int, ZCMapObjeto*, ZCEnumList&) {}
bool IsEnableAltaTipoSubObjetoControl(const ZCMapObjeto*, EMITipoMapObjeto) { return true; }
ZCMapObjeto* GetObjetoPropiedadControl(int, const ZCMapObjeto*) { return nullptr; }

bool EsSeleccionableTabControl(const ZCMapObjeto*) { return false; }
void GetIdObjetosControl(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&) {}
void SetIdObjetosControl(ZCMapObjeto*, const QList<ZCIdentificadorTotal>&) {}
ZCMapObjeto* GetMapObjetoPVCFinalControl(const ZCMapObjeto* o)
{
    for (int n = 0; n < 10 && !GetIdObjetoControl(o, n).IsEmpty(); ++n)
        if (ZCMapObjeto::EsAparcable(GetIdObjetoControl(o, n).GetTipo()))
            return GetIdObjetoControl(o, n).GetMapObjeto();
    return nullptr;
}
unsigned int GetFlagsTipoControl(EMITipoControl) { return 0; }
bool EsLayoutControl(const ZCMapObjeto*) { return false; }
int GetQtBordeControl(const ZCMapObjeto*, QFrame::Shape&, QFrame::Shadow&) { return 0; }
Qt::ScrollBarPolicy GetBarrasScrollQtControl(const ZCMapObjeto*) { return {}; }
int GetPosicionTabsQtControl(const ZCMapObjeto*) { return 0; }
void SetRectControl(ZCMapObjeto*, int, int, int, int) {}
const ZCImagen* GetImagenDibujoControl(const ZCMapObjeto*) { return nullptr; }
const ZCImagen* GetImagenIconoControl(const ZCMapObjeto*) { return nullptr; }
void GetIconoControl(const ZCMapObjeto*, QIcon&) {}
QByteArray GetImagenSvgControl(const ZCMapObjeto*) { return {}; }
ZCMapObjeto* GetSvgcontrolControl(const ZCMapObjeto*) { return nullptr; }
void GetImagenesSvgControl(const ZCMapObjeto*, QList<const ZCMapObjeto*>&) {}
ZCMapObjeto* GetMapCampoComandoControl(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetMapEventoComandoControl(const ZCMapObjeto*) { return nullptr; }
EMITipoLayout GetTipoLayoutFormularioControl(const ZCMapObjeto*) { return {}; }
ZCMapObjeto* GetTablaFormularioControl(const ZCMapObjeto*) { return nullptr; }
void GetIDTablaDelControl(const ZCMapObjeto*, ZCIdentificadorRef&) {}
ZCMapObjeto* GetMapTablaDelControl(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetMapFichaExtensionControl(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetCampoPunteroContenidoControl(const ZCMapObjeto*, ZCIdentificadorPrimario*) { return nullptr; }
QString GetNombreCampoControl(const ZCMapObjeto*) { return {}; }
void GetInfoNumericoContenidoControl(const ZCMapObjeto*, int&, double&, double&) {}
ZCMapObjeto* NewMapControlDeCampo(ZCMapObjeto*, EMITipoControl, const ZCMapObjeto*, const QByteArray&, int, int, int,
                                  int*, int*)
{
    return nullptr;
}
void GetSizeHintControl(const ZCMapObjeto*, QSize&) {}
QSize GetSizeHintContenidoControl(const ZCMapObjeto*) { return {}; }
QSize GetSizeHintNombreControl(const ZCMapObjeto*) { return {}; }
