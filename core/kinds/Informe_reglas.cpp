/*
 * Holds the rules by which a report object sets itself up, offers choices for its properties and
 * is handed to Qt for printing. A new report starts with one detail section. The width of a report
 * is not stored here but worked out from its first detail section and the column count, and new
 * sections take their width from that result. Sections are found by scanning the sub-objects for a
 * type and, if wanted, a group. Paper, resolution, orientation and preview settings are turned
 * into the plain integers of the Qt enums.
 */
#include "core/kinds/Dibujo.h"
#include "core/kinds/Informe.h"
#include "core/values/ZCEnumList.h"

#include <QCoreApplication>

static constexpr int anchoPorDefecto = 650;

// The section is created before the column count is set. That works because even a count of 0 at
// this point gives the section the default width of 650.
void OnInitInforme(ZCMapObjeto* o)
{
    CreaSeccionInforme(o, secDetalle, {});
    SetColumnasDeDetalleInforme(o, 1);
    SetPaperSizeInforme(o, psA4);
    SetMargenInforme(o, marPorDefecto);
}

bool IsVisiblePropiedadInforme(int i, ZCMapObjeto* o)
{
    switch (i) {
    case Informe_ResolucionPDFPS:
    case Informe_CentradoHorizontal:
    case Informe_ColumnasDetalle:
    case Informe_EstilosAvanzados: return false;
    case Informe_MargenIzquierdo:
    case Informe_MargenDerecho:
    case Informe_MargenSuperior:
    // The four margins can be edited only while the margin setting is marFijo.
    case Informe_MargenInferior: return GetMargenInforme(o) == marFijo;
    default: return true;
    }
}

void PostSetPropiedadInforme(int i, ZCMapObjeto* o)
{
    // The count is a factor in CalculaAnchoInforme, so a 0 would make the whole report 0 wide. It
    // is raised to 1 as soon as it has been set.
    if (i == Informe_ColumnasDetalle && GetColumnasDeDetalleInforme(o) == 0)
        SetColumnasDeDetalleInforme(o, 1);
}

void GetItemsPropiedadInforme(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Informe_ImpresoraLogica: AddObjetosVisibles(o, moImpresoraLogica, items, true); break;
    case Informe_TamanoPapel:
        // psPorDefecto gets its text here and not from the table of names;
        // GetDescripcionPaperSizeInforme makes the same exception.
        items.addItem(QCoreApplication::translate("ZCMapInfoInforme", "Por defecto"), int(psPorDefecto));
        _apszMOInformePaperSizes.AddItems(items);
        break;
    case Informe_DibujoFondo: AddObjetosVisibles(o, moDibujo, items, true); break;
    default: break;
    }
}

QString GetDescripcionPaperSizeInforme(const ZCMapObjeto* o)
{
    const EMIPaperSizeInforme papel = GetPaperSizeInforme(o);
    return papel == psPorDefecto ? QCoreApplication::translate("MapInfoInforme", "Por defecto")
                                 : _apszMOInformePaperSizes.Texto(papel);
}

// QPrinter::HighResolution and ScreenResolution
int GetResolucionQtInforme(const ZCMapObjeto* o) { return GetResolucionInforme(o) == resAlta ? 2 : 0; }

// QPrinter::Portrait and Landscape
int GetOrientacionQtInforme(const ZCMapObjeto* o) { return GetOrientacionInforme(o) == oriHorizontal ? 1 : 0; }

int GetPaperSizeQtInforme(const ZCMapObjeto* o)
{
    // QPrinter::PaperSize in the order of our names
    static constexpr int tamanos[] = {5,  6, 7,  8,  0,  9,  10, 11, 12, 13, 14, 15, 16, 17, 18,
                                      19, 1, 20, 21, 22, 23, 24, 25, 26, 4,  27, 28, 3,  2,  29};
    const int papel = GetPaperSizeInforme(o);
    // The stored value is itself the index, so a new paper size needs its entry at the same
    // position in the table. For example, index 4 gives 0, which is QPrinter::A4. Values outside
    // psA0 to psTabloid take the entry of psA0.
    return papel >= psA0 && papel <= psTabloid ? tamanos[papel] : tamanos[psA0];
}

// QPrintPreviewWidget::SinglePageView, FacingPagesView and AllPagesView
int GetModoPrintPreviewQtInforme(const ZCMapObjeto* o)
{
    const int modo = GetModoPrintPreviewInforme(o);
    // The three modes pass unchanged because they are in Qt's order; any other value becomes 0,
    // the single page view.
    return modo >= prvUnaPagina && modo <= prvTodasLasPaginas ? modo : 0;
}

// QPrintPreviewWidget::FitToWidth and FitInView
int GetZoomPrintPreviewQtInforme(const ZCMapObjeto* o)
{
    return GetZoomPrintPreviewInforme(o) == zoomAnchoDePagina ? 1 : 2;
}

const ZCImagen* GetImagenDibujoFondoInforme(const ZCMapObjeto* o) { return GetImagenDibujo(GetDibujoFondoInforme(o)); }

// Returns null if the section could not be created. An empty group leaves the group property
// untouched.
ZCMapObjeto* CreaSeccionInforme(ZCMapObjeto* informe, EMITipoSeccionInforme tipo,
                                const ZCIdentificadorPrimario& agrupamiento)
{
    ZCMapObjeto* seccion = informe->NewObjeto(moSeccionInforme);
    if (!seccion)
        return nullptr;
    if (!agrupamiento.IsEmpty())
        SetAgrupamientoSeccionInforme(seccion, agrupamiento);
    // The type has to be set before the width is worked out, because CalculaAnchoInforme searches
    // by type and may find the new section itself. If that is the first detail section and still 0
    // wide, the product is 0 and the default is used.
    SetTipoSeccionInforme(seccion, tipo);
    int ancho = CalculaAnchoInforme(informe);
    if (ancho == 0)
        ancho = anchoPorDefecto;
    else if (tipo == secDetalle)
        ancho /= qMax(1, GetColumnasDeDetalleInforme(informe));
    SetAnchoSeccionInforme(seccion, ancho);
    return seccion;
}

int CalculaAnchoInforme(const ZCMapObjeto* informe)
{
    QList<ZCMapObjeto*> detalles;
    if (!BuscaSeccionesInforme(informe, secDetalle, detalles, {}))
        return anchoPorDefecto;
    // Only the first detail section counts, whatever the width of the others. The result is capped
    // at 65535, so 40000 in 2 columns gives 65535 and not 80000.
    return qMin(GetAnchoSeccionInforme(detalles.first()) * GetColumnasDeDetalleInforme(informe), 0xFFFF);
}

// Fills the list in the order of the sub-objects, dropping what it held before, and tells whether
// anything was found. An empty group matches sections of any group.
bool BuscaSeccionesInforme(const ZCMapObjeto* informe, EMITipoSeccionInforme tipo, QList<ZCMapObjeto*>& secciones,
                           const ZCIdentificadorPrimario& agrupamiento)
{
    secciones.clear();
    for (ZCMapObjeto* seccion : GetSubObjetos(informe, moSeccionInforme))
        if (GetTipoSeccionInforme(seccion) == tipo &&
            (agrupamiento.IsEmpty() || GetAgrupamientoSeccionInforme(seccion) == agrupamiento))
            secciones.append(seccion);
    return !secciones.isEmpty();
}

bool GetSeccionesInforme(const ZCMapObjeto* informe, EMITipoSeccionInforme tipo, QList<ZCMapObjeto*>& secciones, int n)
{
    // The number n matters only for section types that belong to a group. For the others the
    // identifier stays empty and the search ignores groups.
    const ZCMapObjeto* agrupamiento = EsSeccionAgrupamiento(tipo) ? GetAgrupamientoInforme(informe, n) : nullptr;
    return BuscaSeccionesInforme(informe, tipo, secciones,
                                 agrupamiento ? agrupamiento->GetIdentificador() : ZCIdentificadorPrimario());
}
