/*
 * Builds reports piece by piece: fonts, sections, the controls in them, and computed variables.
 * NuevoInforme makes the report, a Seccion is then opened for each band, and its methods place
 * controls through Pon, which sets the type and the rectangle. Texts name their font by box and
 * name, so PonLetras has to define the fonts in the box that holds the report. Suma and Calcula
 * declare a variable and attach the calculation that fills it.
 */
#include "examples/ribera/Impresos.h"

#include "core/kinds/CalculoInforme.h"

#include <iterator>

// Indexed with the enum Letra, so the rows must keep its order: Normal, Negrita, Pequena, Titulo.
static const struct
{
    const char* nombre;
    double puntos;
    bool negrita;
    // Height of a line in hundredths of an inch, with room above and below the letter: 9 points
    // are 9 / 72 of an inch, or 12.5 hundredths, and get 17.
    int alto;
} letras[] = {{"Texto", 9, false, 17},
              {"Texto en negrita", 9, true, 17},
              {"Letra pequeña", 7.5, false, 14},
              {"Título", 15, true, 28}};

void PonLetras(ZCMapCaja* caja)
{
    for (const auto& letra : letras) {
        QFont fuente(QStringLiteral("Liberation Sans"));
        // The small letter has 7.5 points, which the integer setPointSize could not hold.
        fuente.setPointSizeF(letra.puntos);
        fuente.setBold(letra.negrita);
        caja->addDefineFont(QString::fromUtf8(letra.nombre), fuente);
    }
}

Seccion::Seccion(ZCMapObjeto* informe, EMITipoSeccionInforme tipo, int alto, const char* condicion,
                 const char* agrupamiento)
{
    // A report is born with a detail.
    QList<ZCMapObjeto*> hechas;
    // Takes over the detail that the report already has, as long as it holds no controls. Two
    // details opened one after the other before anything is placed in the first would therefore be
    // the same section: fill one before opening the next. The search stands before first(), which
    // must not be called on an empty list.
    const bool hecha = tipo == secDetalle && BuscaSeccionesInforme(informe, tipo, hechas, {}) &&
                       !hechas.first()->GetNumeroObjetos(moControlInforme);
    // The grouping counts only for a section created here; one that is taken over keeps its own.
    m_seccion = hecha ? hechas.first() : CreaSeccionInforme(informe, tipo, Id(agrupamiento));
    SetAnchoSeccionInforme(m_seccion, 740);
    SetAltoSeccionInforme(m_seccion, alto);
    // An empty condition sets no formula. The pointer is read, so it must not be null.
    if (*condicion)
        SetVisibleSeccionInforme(m_seccion, Formula(condicion));
}

ZCMapObjeto* Seccion::Pon(EMITipoControlInforme tipo, const QRect& lugar)
{
    ZCMapObjeto* control = m_seccion->NewObjeto(moControlInforme);
    SetTipoControlInforme(control, tipo);
    SetXControlInforme(control, lugar.x());
    SetYControlInforme(control, lugar.y());
    SetAnchoControlInforme(control, lugar.width());
    SetAltoControlInforme(control, lugar.height());
    return control;
}

ZCMapObjeto* Seccion::Texto(const QByteArray& formula, int x, int y, int ancho, Letra letra,
                            EMIAlineacionHorizontalGeneric alineacion)
{
    const auto& l = letras[int(letra)];
    ZCMapObjeto* control = Pon(tciTexto, {x, y, ancho, l.alto});
    SetContenidoControlInforme(control, Formula(formula.constData()));
    SetAlineamientoHorizontalControlInforme(control, alineacion);
    ZCFont fuente;
    // Written as box:name, with the name under which PonLetras defined the font. Both read it from
    // the same row, so they cannot drift apart.
    fuente.setDefineFont(m_seccion->GetCaja()->GetIdentificador() + QLatin1Char(':') + QString::fromUtf8(l.nombre));
    SetFuenteControlInforme(control, fuente);
    return control;
}

// Starts as a single line of Texto and is then allowed to grow. For a page to end inside it, both
// the control and its section must be divisible, so one paragraph makes the whole section
// divisible, along with whatever else stands in it.
ZCMapObjeto* Seccion::Parrafo(const QByteArray& formula, int x, int y, int ancho, Letra letra)
{
    ZCMapObjeto* control = Texto(formula, x, y, ancho, letra);
    SetMultilineaControlInforme(control, true);
    SetAlturaVariableControlInforme(control, true);
    SetPuedePartirseControlInforme(control, true);
    SetPuedePartirseSeccionInforme(m_seccion, true);
    return control;
}

ZCMapObjeto* Seccion::Dibujo(const char* dibujo, const QRect& lugar)
{
    ZCMapObjeto* control = Pon(tciDibujoEstatico, lugar);
    SetDibujoControlInforme(control, Ref(m_seccion->GetCaja(), moDibujo, dibujo));
    SetAspectoDibujoControlInforme(control, adProporcionar);
    return control;
}

ZCMapObjeto* Seccion::Foto(const char* campo, const QRect& lugar)
{
    ZCMapObjeto* control = Pon(tciCampoDibujo, lugar);
    SetCampoDibujoControlInforme(control, Formula(campo));
    SetAspectoDibujoControlInforme(control, adProporcionar);
    return control;
}

ZCMapObjeto* Seccion::Codigo(const char* formula, EMITipoBarCode tipo, const QRect& lugar)
{
    ZCMapObjeto* control = Pon(tciCodigoDeBarras, lugar);
    SetContenidoControlInforme(control, Formula(formula));
    SetTipoBarCodeControlInforme(control, tipo);
    return control;
}

void Seccion::Raya(int y, int grosor, int x, int ancho)
{
    // The thickness serves twice, as the height of the rectangle and as the width of the line.
    ZCMapObjeto* linea = Pon(tciFigura, {x, y, ancho, grosor});
    SetTipoDeFiguraControlInforme(linea, figLineaHorizontal);
    SetLineaSizeControlInforme(linea, grosor);
}

ZCMapObjeto* NuevoInforme(ZCMapCaja* caja, const char* id, const char* nombre, const char* tabla)
{
    ZCMapObjeto* informe = Nuevo(caja, moInforme, id, nombre, Busca(caja, moTabla, tabla));
    SetSalidaInforme(informe, salPreliminar);
    SetZoomPrintPreviewInforme(informe, zoomAnchoDePagina);
    SetPaperSizeInforme(informe, psA4);
    SetMargenInforme(informe, marFijo);
    // A4 is about 827 hundredths of an inch wide; less 47 and 39 that leaves 741, just enough for
    // the 740 of a Seccion. Widening either margin means narrowing the sections too.
    SetMargenIzquierdoInforme(informe, 47);
    SetMargenDerechoInforme(informe, 39);
    SetMargenSuperiorInforme(informe, 47);
    SetMargenInferiorInforme(informe, 47);
    return informe;
}

// Only ties a formula to a variable. The variable must have been declared with PonVariable under
// the same name, as both callers do first.
static void Calculo(ZCMapObjeto* informe, const char* variable, const char* formula, EMIModoCalculoInforme modo,
                    const char* agrupamiento)
{
    ZCMapObjeto* calculo = Nuevo(informe, moCalculoInforme, variable, variable);
    SetFormulaCalculoInforme(calculo, Formula(formula));
    SetVariableCalculoInforme(calculo, Id(variable));
    SetModoCalculoInforme(calculo, modo);
    if (*agrupamiento)
        SetReiniciarAgrupamientoCalculoInforme(calculo, Id(agrupamiento));
}

// With a grouping the sum starts again in each group: 10 and 5 in the first and 7 in the second
// give 15 and then 7. Without one it runs on to 22.
void Suma(ZCMapObjeto* informe, const QByteArray& variable, const QByteArray& formula, const char* agrupamiento)
{
    PonVariable(informe, variable.constData(), tvNumerico, 2);
    Calculo(informe, variable.constData(), formula.constData(), calAcumulado, agrupamiento);
}

void Calcula(ZCMapObjeto* informe, const QByteArray& variable, const QByteArray& formula)
{
    PonVariable(informe, variable.constData(), tvNumerico, 2);
    Calculo(informe, variable.constData(), formula.constData(), calAbsoluto, "");
}

void NumeraPaginas(ZCMapObjeto* informe)
{
    Seccion pie(informe, secPieDePagina, 24);
    // Right-aligned from 440 over 300, so it ends at 740, the right edge of the section. The small
    // letter takes 14 from 8 down, ending at 22 of the 24. The words come from variables of
    // ribera.zcd, not from this formula.
    pie.Numero("~ribera.zcd@TEXTO_PAGINA+\" \"+sysPageCurrent+\" \"+~ribera.zcd@TEXTO_DE+\" \"+sysPageLast", 440, 8,
               300, Letra::Pequena);
}
