/*
 * Gives typed access to the properties of a report, which is not a class of its own but a
 * ZCMapObjeto whose values are kept by index. A getter reads the stored type and turns it into an
 * enum or an int; its setter narrows the value back and returns what SetDataPropiedad says. The
 * type named in each pair must agree with the one in the kind's property table. On top of the
 * getters stand functions that give display texts, values for Qt's printing classes, and the
 * sections and groupings. The hooks at the end are called through the kind's ZCMapInfo.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/SeccionInforme.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Declared and not included, as just a pointer to it is used here.
class ZCImagen;

// A printed report on a list of records. Measures are hundredths of an inch.

enum EMISalidaInforme : int { salSeleccion = 0, salImpresoraPorDefecto, salImpresoraLogica, salPreliminar, salFichero };
extern const ZCNombresEnum _apszMOInformeSalidas;

// As with the other enums, the value is stored as a number and also picks the text in the name
// table. A new value goes at the end of both, or stored reports would change their meaning.
enum EMIResolucionInforme : int { resAlta = 0, resPantalla };
extern const ZCNombresEnum _apszMOInformeResoluciones;

enum EMIOrientacionInforme : int { oriVertical = 0, oriHorizontal };
extern const ZCNombresEnum _apszMOInformeOrientaciones;

/// psPorDefecto leaves the printer's own paper.
enum EMIPaperSizeInforme : int {
    // The one negative value. It has no text in _apszMOInformePaperSizes, so that table must not
    // be asked for it.
    psPorDefecto = -1,
    psA0 = 0,
    psA1,
    psA2,
    psA3,
    psA4,
    psA5,
    psA6,
    psA7,
    psA8,
    psA9,
    psB0,
    psB1,
    // Here and not after psB9, since the numbers follow the alphabetical name table: psB1 is 11,
    // psB10 12 and psB2 13. A size cannot be worked out from the digits in its name.
    psB10,
    psB2,
    psB3,
    psB4,
    psB5,
    psB6,
    psB7,
    psB8,
    psB9,
    psC5E,
    psComm10E,
    psDLE,
    psExecutive,
    psFolio,
    psLedger,
    psLegal,
    psLetter,
    // The last name, 29, still fits easily in the qint8 in which the size is stored.
    psTabloid
};
extern const ZCNombresEnum _apszMOInformePaperSizes;

enum EMIMargenInforme : int { marNinguno = 0, marPorDefecto, marFijo };
extern const ZCNombresEnum _apszMOInformeMargenes;

enum EMIModoPrintPreviewInforme : int { prvUnaPagina = 0, prvDosPaginas, prvTodasLasPaginas };
extern const ZCNombresEnum _apszMOInformeModosPrintPreview;

enum EMIZoomPrintPreviewInforme : int { zoomPaginaCompleta = 0, zoomAnchoDePagina };
extern const ZCNombresEnum _apszMOInformeZoomsPrintPreview;

// clang-format off
/// The properties, by index.
enum : int {
    // Each number is the row of the property in the kind's table: Informe_Orientacion is 4, the
    // fifth row. As the rows are the layout of stored objects, inserting one in the middle shifts
    // all that follow.
    Informe_SalidaPorDefecto, Informe_ImpresoraLogica, Informe_RutaFichero, Informe_ResolucionPDFPS,
    Informe_Orientacion, Informe_TamanoPapel, Informe_Margen, Informe_CentradoHorizontal, Informe_MargenIzquierdo,
    Informe_MargenDerecho, Informe_MargenSuperior, Informe_MargenInferior, Informe_ColumnasDetalle,
    Informe_DibujoFondo, Informe_AspectoDibujo, Informe_ModoPresentacionPreliminar,
    Informe_ZoomEnPresentacionPreliminar, Informe_EstilosAvanzados,
    // Must stay last: counting from 0, it comes out as the number of properties, 18.
    Informe_NumeroPropiedades
};

// The stored number is cast as it is; one that matches no enum value is not turned into a default.
inline EMISalidaInforme GetSalidaInforme(const ZCMapObjeto* o) { return EMISalidaInforme(o->Propiedad<qint8>(Informe_SalidaPorDefecto)); }
inline bool SetSalidaInforme(ZCMapObjeto* o, EMISalidaInforme v) { return o->SetDataPropiedad(Informe_SalidaPorDefecto, qint8(v)); }
// A reference to what the object holds and not a copy, so it should not be kept across a change of
// the property.
inline const ZCIdentificadorRef& GetImpresoraLogicaInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Informe_ImpresoraLogica); }
inline bool SetImpresoraLogicaInforme(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Informe_ImpresoraLogica, v); }
// An empty formula stands for no path.
inline bool TienePathFicheroInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Informe_RutaFichero).isEmpty(); }
inline const ZCFormula& GetPathFicheroInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Informe_RutaFichero); }
inline bool SetPathFicheroInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Informe_RutaFichero, v); }
inline EMIResolucionInforme GetResolucionInforme(const ZCMapObjeto* o) { return EMIResolucionInforme(o->Propiedad<qint8>(Informe_ResolucionPDFPS)); }
inline bool SetResolucionInforme(ZCMapObjeto* o, EMIResolucionInforme v) { return o->SetDataPropiedad(Informe_ResolucionPDFPS, qint8(v)); }
inline EMIOrientacionInforme GetOrientacionInforme(const ZCMapObjeto* o) { return EMIOrientacionInforme(o->Propiedad<qint8>(Informe_Orientacion)); }
inline bool SetOrientacionInforme(ZCMapObjeto* o, EMIOrientacionInforme v) { return o->SetDataPropiedad(Informe_Orientacion, qint8(v)); }
// The stored type has to be signed: psPorDefecto, -1, would come back from an unsigned byte as 255
// and match no size.
inline EMIPaperSizeInforme GetPaperSizeInforme(const ZCMapObjeto* o) { return EMIPaperSizeInforme(o->Propiedad<qint8>(Informe_TamanoPapel)); }
inline bool SetPaperSizeInforme(ZCMapObjeto* o, EMIPaperSizeInforme v) { return o->SetDataPropiedad(Informe_TamanoPapel, qint8(v)); }
inline EMIMargenInforme GetMargenInforme(const ZCMapObjeto* o) { return EMIMargenInforme(o->Propiedad<qint8>(Informe_Margen)); }
inline bool SetMargenInforme(ZCMapObjeto* o, EMIMargenInforme v) { return o->SetDataPropiedad(Informe_Margen, qint8(v)); }
inline bool GetCentradoHorizontalInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(Informe_CentradoHorizontal); }
inline bool SetCentradoHorizontalInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Informe_CentradoHorizontal, v); }
inline int GetMargenIzquierdoInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Informe_MargenIzquierdo); }
// Hundredths of an inch, so 150 is an inch and a half. Stored in 16 bits without sign, as the
// other three margins: v must be from 0 to 65535, and -1 would become 65535.
inline bool SetMargenIzquierdoInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Informe_MargenIzquierdo, quint16(v)); }
inline int GetMargenDerechoInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Informe_MargenDerecho); }
inline bool SetMargenDerechoInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Informe_MargenDerecho, quint16(v)); }
inline int GetMargenSuperiorInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Informe_MargenSuperior); }
inline bool SetMargenSuperiorInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Informe_MargenSuperior, quint16(v)); }
inline int GetMargenInferiorInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Informe_MargenInferior); }
inline bool SetMargenInferiorInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Informe_MargenInferior, quint16(v)); }
inline int GetColumnasDeDetalleInforme(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Informe_ColumnasDetalle); }
// Just 8 bits are kept, so v must be from 0 to 255; 256 would be stored as 0.
inline bool SetColumnasDeDetalleInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Informe_ColumnasDetalle, quint8(v)); }
inline const ZCIdentificadorRef& GetDibujoFondoInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Informe_DibujoFondo); }
inline bool SetDibujoFondoInforme(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Informe_DibujoFondo, v); }
// This enum is not the report's own: the property row uses the generic name table that goes with
// it.
inline EMIAspectoDibujoGeneric GetAspectoDibujoInforme(const ZCMapObjeto* o) { return EMIAspectoDibujoGeneric(o->Propiedad<qint8>(Informe_AspectoDibujo)); }
inline bool SetAspectoDibujoInforme(ZCMapObjeto* o, EMIAspectoDibujoGeneric v) { return o->SetDataPropiedad(Informe_AspectoDibujo, qint8(v)); }
inline EMIModoPrintPreviewInforme GetModoPrintPreviewInforme(const ZCMapObjeto* o) { return EMIModoPrintPreviewInforme(o->Propiedad<qint8>(Informe_ModoPresentacionPreliminar)); }
inline bool SetModoPrintPreviewInforme(ZCMapObjeto* o, EMIModoPrintPreviewInforme v) { return o->SetDataPropiedad(Informe_ModoPresentacionPreliminar, qint8(v)); }
inline EMIZoomPrintPreviewInforme GetZoomPrintPreviewInforme(const ZCMapObjeto* o) { return EMIZoomPrintPreviewInforme(o->Propiedad<qint8>(Informe_ZoomEnPresentacionPreliminar)); }
inline bool SetZoomPrintPreviewInforme(ZCMapObjeto* o, EMIZoomPrintPreviewInforme v) { return o->SetDataPropiedad(Informe_ZoomEnPresentacionPreliminar, qint8(v)); }

// The value picks the text by position, so it must be one that the name table has.
inline QString GetDescripcionSalidaInforme(const ZCMapObjeto* o) { return _apszMOInformeSalidas.Texto(GetSalidaInforme(o)); }
inline QString GetDescripcionResolucionInforme(const ZCMapObjeto* o) { return _apszMOInformeResoluciones.Texto(GetResolucionInforme(o)); }
inline QString GetDescripcionOrientacionInforme(const ZCMapObjeto* o) { return _apszMOInformeOrientaciones.Texto(GetOrientacionInforme(o)); }
// Not a direct use of the name table like its neighbours, because the size may be -1.
QString GetDescripcionPaperSizeInforme(const ZCMapObjeto*);
inline QString GetDescripcionMargenInforme(const ZCMapObjeto* o) { return _apszMOInformeMargenes.Texto(GetMargenInforme(o)); }
inline QString GetDescripcionModoPrintPreviewInforme(const ZCMapObjeto* o) { return _apszMOInformeModosPrintPreview.Texto(GetModoPrintPreviewInforme(o)); }
inline QString GetDescripcionZoomPrintPreviewInforme(const ZCMapObjeto* o) { return _apszMOInformeZoomsPrintPreview.Texto(GetZoomPrintPreviewInforme(o)); }
// Values of QPrinter and QPrintPreviewWidget.
int GetResolucionQtInforme(const ZCMapObjeto*);
// These give plain int, so that whoever includes this header does not need Qt's printing headers.
int GetOrientacionQtInforme(const ZCMapObjeto*);
// Hands on the printer's value, so paper and PDF have the same orientation.
inline int GetOrientacionQtInformePdf(const ZCMapObjeto* o) { return GetOrientacionQtInforme(o); }
int GetPaperSizeQtInforme(const ZCMapObjeto*);
// Likewise for the size: a change to the printer's function reaches the PDF too.
inline int GetPaperSizeQtInformePdf(const ZCMapObjeto* o) { return GetPaperSizeQtInforme(o); }
int GetModoPrintPreviewQtInforme(const ZCMapObjeto*);
int GetZoomPrintPreviewQtInforme(const ZCMapObjeto*);
// A pointer to const: the caller may look at the image but not change it.
const ZCImagen* GetImagenDibujoFondoInforme(const ZCMapObjeto*);
/// A new section, sized and in its place.
ZCMapObjeto* CreaSeccionInforme(ZCMapObjeto*, EMITipoSeccionInforme, const ZCIdentificadorPrimario& agrupamiento);
/// Width of the page in hundredths of an inch.
int CalculaAnchoInforme(const ZCMapObjeto*);
/// The sections of a type, of one grouping when it is given; whether there are any.
bool BuscaSeccionesInforme(const ZCMapObjeto*, EMITipoSeccionInforme, QList<ZCMapObjeto*>&, const ZCIdentificadorPrimario& agrupamiento);
/// The same; of headers and footers of groups those of the n-th grouping.
bool GetSeccionesInforme(const ZCMapObjeto*, EMITipoSeccionInforme, QList<ZCMapObjeto*>&, int n);
inline int NumeroAgrupamientosInforme(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moAgrupamientoInforme); }
// Groupings are reached by position, and the n of GetSeccionesInforme also refers to a grouping by
// its position.
inline ZCMapObjeto* GetAgrupamientoInforme(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moAgrupamientoInforme, i); }
// clang-format on

// Called by the object itself.
void OnInitInforme(ZCMapObjeto*);
// In this hook and the next two the int is one of the Informe_ indexes. Their signatures must fit
// the members of ZCMapInfo to which they are assigned.
bool IsVisiblePropiedadInforme(int, ZCMapObjeto*);
void PostSetPropiedadInforme(int, ZCMapObjeto*);
void GetItemsPropiedadInforme(int, ZCMapObjeto*, ZCEnumList&);
