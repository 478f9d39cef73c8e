/*
 * Creates a control for a field of a form and works out the size that a control would like.
 * NewMapControlDeCampo stores the type, names and formulas first and asks GetSizeHintControl near
 * the end, because the size is measured from what the control already holds. CalculaSize picks a
 * rule by type and leans on two measures, one of the content and one of the name. An invalid QSize
 * passes through them as "no opinion", and then the size that the caller gave stands.
 */
#include "core/kinds/Control.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Svg.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <QFontMetrics>
#include <QSvgRenderer>

// New controls for the fields of a form, and the size that a control would like to have.

ZCMapObjeto* NewMapControlDeCampo(ZCMapObjeto* formulario, EMITipoControl tipo, const ZCMapObjeto* campo,
                                  const QByteArray& texto, int x, int y, int ancho, int* anchoFinal, int* altoFinal)
{
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    // The type goes in before the formulas, since IsVisiblePropiedadControl reads it below to
    // decide which of them the control takes.
    SetTipoControl(control, tipo);
    // The prefix keeps a label and an editor of the same field apart: a field "X" gives "NF_X" and
    // "ED_X".
    const QByteArray prefijo = tipo == ctNombreDeCampo ? "NF_" : "ED_";
    control->SetIdentificadorOnly(ZCIdentificadorPrimario(prefijo + campo->GetIdentificador().GetID()), true);
    ZCStringsMapIdiomas nombres = campo->GetNombres();
    if (tipo == ctBotonDeCheck) // which shows it, and takes "&" for the mark of a key
        for (QString& nombre : nombres.textos)
            nombre.replace(QLatin1Char('&'), QLatin1String("&&"));
    control->SetNombres(nombres);

    const bool esCampo = campo->GetTipo() == moCampo;
    const ZCFormula formula(QString::fromLatin1(texto));
    if (IsVisiblePropiedadControl(Control_Contenido, control))
        SetContenidoControl(control, formula);
    if (IsVisiblePropiedadControl(Control_CampoObjeto, control))
        SetCampoObjetoControl(control, formula);
    if (IsVisiblePropiedadControl(Control_Campo, control)) {
        // The code or name of a linked record goes by the name of the link.
        const QString ruta = formula.GetTextoCompacto();
        // A route "A.B" to the code or name of a record is cut to "A", and "A.B.C" to "A.B"; so is
        // a route where campo is no field at all. Without a dot, lastIndexOf gives -1 and left(-1)
        // returns the whole text.
        const bool nombraEnlace =
            formula.GetTipo() == ZCFormula::ruta && (!esCampo || EsCampoCodigo(campo) || EsCampoNombre(campo));
        SetCampoControl(control, nombraEnlace ? ZCFormula(ruta.left(ruta.lastIndexOf(QLatin1Char('.')))) : formula);
    }

    if (esCampo && tipo != ctNombreDeCampo) {
        switch (GetTipoCampo(campo)) {
        case tcNumerico:
        case tcFecha:
        case tcHora:
        case tcTiempo:
        case tcFormulaNumerica:
        case tcFormulaFecha:
        case tcFormulaTiempo:
            SetAlineamientoHorizontalControl(control, ahDerecha);
            SetAnchoEnLayoutControl(control, layFijo);
            break;
        default: break;
        }
    }

    // This size stays if the type or the content gives no hint.
    QSize size(100, 20);
    GetSizeHintControl(control, size);
    // An ancho of -1 keeps the measured width. Other values replace it for labels alone, and the
    // height stays as measured.
    if (tipo == ctNombreDeCampo && ancho != -1)
        size.setWidth(ancho);
    // A width of 70000 becomes 65535, the greatest number that 16 unsigned bits hold.
    size = size.boundedTo(QSize(0xffff, 0xffff));
    SetRectControl(control, x, y, size.width(), size.height());
    if (anchoFinal)
        *anchoFinal = size.width();
    if (altoFinal)
        *altoFinal = size.height();
    return control;
}

// Sizes

static QSize GetSizeSvg(const QByteArray& svg) { return svg.isEmpty() ? QSize() : QSvgRenderer(svg).defaultSize(); }

/// Invalid where the control has no size of its own.
static QSize CalculaSize(const ZCMapObjeto* o)
{
    // The test comes before the sum because QSize() is (-1, -1): adding 8 and 8 would make it (7,
    // 7), which passes for a valid size.
    const auto mas = [](const QSize& size, int ancho, int alto) {
        return size.isValid() ? size + QSize(ancho, alto) : QSize();
    };
    // An editor without content gets no size here, as GetSizeHintContenidoControl would otherwise
    // fall back on the name, which the editor does not show. A content 70 wide gives 72 with
    // editor(2) and 92 with editor(22).
    const auto editor = [&](int ancho) {
        return GetContenidoControl(o).isEmpty() ? QSize() : mas(GetSizeHintContenidoControl(o), ancho, 6);
    };
    switch (GetTipoControl(o)) {
    case ctDibujo: {
        const ZCImagen* imagen = GetImagenDibujoControl(o);
        return imagen && !imagen->isNull() ? imagen->GetImage().size() : QSize();
    }
    case ctCajaDeGrupo: {
        const QSize contenido = GetSizeHintContenidoControl(o);
        // The height is that of five lines of text whatever the content; a negative width means
        // that there was nothing to measure.
        const int alto = 5 * QFontMetrics(GetFuenteControl(o).getFont()).height();
        return contenido.width() < 0 ? QSize() : QSize(contenido.width() + 24, alto);
    }
    case ctTextoEstatico: return GetSizeHintContenidoControl(o);
    case ctNombreDeCampo: return GetSizeHintNombreControl(o);
    case ctEdicionAlfabetica:
    case ctComboBox:
    case ctEdicionFormula:
    case ctEdicionSendaDeFichero:
    case ctEdicionSendaDeDirectorio:
    case ctDataCatcherEdit: return editor(2);
    case ctEdicionNumerica: return editor(22);
    case ctBoton: return mas(GetSizeHintContenidoControl(o), 8, 8);
    case ctBotonDeRadio: return mas(GetSizeHintContenidoControl(o), 20, 0);
    case ctBotonDeCheck: return mas(GetSizeHintNombreControl(o), 20, 0);
    case ctSeparadorDeFormularios: {
        // The first subcontrol alone sets the size, even if a later form is larger.
        const ZCMapObjeto* primero = GetSubObjeto(o, moSubcontrol, 0);
        const ZCMapObjeto* formulario = primero ? GetMapObjetoFormularioSubcontrol(primero) : nullptr;
        return formulario ? QSize(GetAnchoFormulario(formulario) + 2, GetAltoFormulario(formulario) + 32) : QSize();
    }
    case ctCajaDeTexto:
    case ctCajaDeTextoEnriquecido: return {256, 169};
    case ctObjetoDibujo:
    case ctReloj:
    case ctManometro: return {100, 100};
    case ctTermometro: return {32, 124};
    case ctImagenSvg: return GetSizeSvg(GetImagenSvgControl(o));
    case ctBotonSvg:
    case ctInterruptorSvg:
    case ctSwitchSvg:
    case ctRelojIndicadorSvg: {
        QList<const ZCMapObjeto*> imagenes;
        GetImagenesSvgControl(o, imagenes);
        // value(0) gives null for an empty list, where first() would fail.
        const ZCMapObjeto* primera = imagenes.value(0);
        return primera ? GetSizeSvg(GetImagenSvg(primera)) : QSize();
    }
    default: return {};
    }
}

// size goes in as the fallback and comes out changed if the control has a size of its own.
void GetSizeHintControl(const ZCMapObjeto* o, QSize& size)
{
    const QSize propio = CalculaSize(o);
    if (propio.isValid())
        size = propio;
}

QSize GetSizeHintContenidoControl(const ZCMapObjeto* o)
{
    const ZCFormula& contenido = GetContenidoControl(o);
    if (contenido.isEmpty())
        return GetSizeHintNombreControl(o);
    const QFontMetrics letra(GetFuenteControl(o).getFont());
    // An estimate for one line: a result of 12 characters with a "0" 7 pixels wide gives 84,
    // whatever letters it will hold.
    return {contenido.GetLenResultado(GetTablaAsociada(o)) * letra.horizontalAdvance(QLatin1Char('0')), letra.height()};
}

QSize GetSizeHintNombreControl(const ZCMapObjeto* o)
{
    // The text with the most letters need not be the widest.
    const QFontMetrics letra(GetFuenteControl(o).getFont());
    // Starts as (-1, -1), so it stays invalid if the name is empty in every language. Names of
    // 40x14 and 55x13 give 55x14.
    QSize size;
    for (const QString& nombre : o->GetNombres().textos)
        if (!nombre.isEmpty())
            size = size.expandedTo(letra.size(Qt::TextSingleLine, nombre));
    return size;
}
