/*
 * Resolves the controls of a report section into dots of the output once, then measures, cuts and
 * paints them for one record after another. SeccionImpresa builds the ControlImpreso objects; from
 * then on the processor's current record decides what GetTexto gives. GetAltoNecesario, Corta and
 * Pinta compose that text with the same font and the width of letras, so that heights and cuts
 * agree with what is painted.
 */
#include "clientgui/reports/SeccionImpresa.h"

#include "basegui/drawing/ZCDocumento.h"
#include "basegui/drawing/ZCDrawer.h"
#include "basegui/reports/ZCTextoImpreso.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/FormulaCompilada.h"
#include "core/formula/NumerosFormula.h"
#include "core/model/ZCImagen.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/ZCRunVariables.h"
#include "core/records/ZCCampoObjeto.h"
#include "core/values/ZCDecimalPartes.h"
#include "devgui/widgets/colores/Papel.h"

#include <QPainter>

constexpr qreal dpiPantalla = 96;

/// Qt takes a picture for as large as its dots are on the device.
static QImage ImagenDePapel(QImage imagen, int dpi)
{
    // At 600 dpi the ratio is 0.16, so 96 picture dots cover 600 device dots, one inch on paper.
    imagen.setDevicePixelRatio(dpiPantalla / dpi);
    return imagen;
}

/// A preview keeps what is drawn on all of its pages: no more points of a photograph than paper shows.
static QImage SinLoQueSobra(const QImage& foto, const QSize& lugar, int aspecto, int dpi)
{
    constexpr int dpiFoto = 300;
    // At 96 dpi a place of 192 x 96 dots allows 600 x 300 picture dots; from 300 dpi on the factor
    // stays 1.
    const QSize maximo = lugar * qMax(1.0, double(dpiFoto) / dpi);
    const bool estira = aspecto == ZCDrawer::Estirar;
    const bool ajusta = estira || aspecto == ZCDrawer::Proporcionar || aspecto == ZCDrawer::ProporcionarSinAmpliar;
    // Only aspects that fit the picture to its place are reduced, and a picture within maximo is
    // returned as it is, not enlarged.
    if (!ajusta || (foto.width() <= maximo.width() && foto.height() <= maximo.height()))
        return foto;
    return foto.scaled(maximo, estira ? Qt::IgnoreAspectRatio : Qt::KeepAspectRatio, Qt::SmoothTransformation);
}

// tipo and rect must stay declared before letras, fuente, crece and seParte, which are initialised
// from them; dpi is declared later, so the list uses dpi_. Rich text starts from a default font
// instead of the control's own.
ControlImpreso::ControlImpreso(const ZCMapObjeto* control, int dpi_, int borde)
    : objeto(control), tipo(GetTipoControlInforme(control)), rect(GetRectPixelsControlInforme(control, dpi_)),
      letras(rect), fuente(FuenteDePapel(tipo == tciTextoEnriquecido ? ZCFont() : GetFuenteControlInforme(control))),
      tinta(ColorDePapel(GetColorForegroundControlInforme(control))),
      fondo(ColorDePapel(GetColorBackgroundControlInforme(control))), opaco(GetFondoOpacoControlInforme(control)),
      flags(GetAlineamientoQtControlInforme(control)),
      crece(GetAlturaVariableControlInforme(control) && (tipo == tciTexto || tipo == tciTextoEnriquecido)),
      seParte(tipo == tciTexto && GetPuedePartirseControlInforme(control)), dpi(dpi_)
{
    // With rect from 100 to 299 and borde 280, fuera is 20 and the letters end at 279. Centred
    // text loses 20 on the left too and runs from 120 to 279, which keeps its centre, unless the
    // two cuts would use up the width. A control wholly beyond borde keeps its letras unchanged.
    const int fuera = rect.right() + 1 - borde;
    if (fuera > 0 && rect.left() < borde)
        letras.adjust(flags & Qt::AlignHCenter && 2 * fuera < rect.width() ? fuera : 0, 0, -fuera, 0);
    if (tipo == tciDibujoEstatico) {
        if (const ZCImagen* suyo = GetImagenDibujoControlInforme(control))
            dibujo = DibujoDeInforme(ImagenDePapel(suyo->GetImage(), dpi));
    } else if (tipo == tciCampoDibujo && TieneCampoDibujoControlInforme(control)) {
        campoDibujo = GetCampoDibujoControlInforme(control).GetTextoCompacto().mid(1);
    }
}

bool LeeSinSuma(const ZCProcesador& procesador, const ZCFormula& formula)
{
    // A missing total is a run variable that holds NaN, and one such word in the compiled formula
    // is enough. Without run variables the answer is false.
    const auto& palabras = formula.GetCompilada().palabras;
    return procesador.m_pRunVariables && std::any_of(palabras.cbegin(), palabras.cend(), [&](const auto& palabra) {
               const ZCDato* variable = procesador.m_pRunVariables->GetDato(palabra.id);
               return variable && variable->GetNumero() && ZCDecimalPartes::EsNaN(*variable->GetNumero());
           });
}

QString ControlImpreso::GetTexto(ZCProcesadorListaClient& procesador) const
{
    // Asked before evaluating, so a formula with such a total never reaches CalculaOFalla.
    if (TieneContenidoControlInforme(objeto) && LeeSinSuma(procesador, GetContenidoControlInforme(objeto)))
        return QStringLiteral("—");
    if (TieneContenidoControlInforme(objeto)) {
        const ZCDato valor = CalculaOFalla(procesador, GetContenidoControlInforme(objeto), objeto);
        if (tipo != tciCodigoDeBarras)
            return TextoLeido(valor);
        // A bar code encodes exactly these characters, so a number is written out without an
        // exponent.
        return valor.GetTipo() == ZCDato::Numero ? TextoSinExponente(valor.GetValor()) : valor.GetTexto();
    }
    if (TieneCampoObjetoTextoControlInforme(objeto))
        return CalculaOFalla(procesador, GetCampoObjetoTextoControlInforme(objeto), objeto).GetTexto();
    // A control with neither a content formula nor a text field prints its name.
    return objeto->GetNombre();
}

// Whatever is not tciTexto is measured as a document, so this fits only the two text types that
// can have crece set.
int ControlImpreso::GetAltoNecesario(ZCProcesadorListaClient& procesador, QPaintDevice* dispositivo) const
{
    const QString texto = GetTexto(procesador);
    if (tipo == tciTexto)
        return ZCTextoImpreso(texto, fuente, letras.width(), flags, dispositivo).GetAlto();
    ZCDocumento documento;
    documento.Compone(texto, fuente, letras.width(), dispositivo);
    return documento.GetAlto();
}

TextoCortado ControlImpreso::Corta(ZCProcesadorListaClient& procesador, QPaintDevice* dispositivo, int desde, int sitio,
                                   bool parteLineas) const
{
    if (tipo == tciTextoEnriquecido) {
        ZCDocumento documento;
        documento.Compone(GetTexto(procesador), fuente, letras.width(), dispositivo);
        return documento.Corta(desde, sitio, parteLineas);
    }
    return ZCTextoImpreso(GetTexto(procesador), fuente, letras.width(), flags, dispositivo).Corta(desde, sitio);
}

void ControlImpreso::Pinta(ZCProcesadorListaClient& procesador, QPainter* pintor, const QRect& donde, int linea,
                           int cuantas) const
{
    // A condition that gives zero paints nothing, not even the background.
    if (TieneCondicionVisibleControlInforme(objeto) &&
        CalculaOFalla(procesador, GetVisibleControlInforme(objeto), objeto).GetValor().IsZero())
        return;
    // Gives the letters the same offset in donde as they have in rect: if letras starts 20 dots
    // right of rect, the text starts 20 dots right of donde. The height comes from donde, not from
    // letras.
    const QRect escrito(donde.left() + letras.left() - rect.left(), donde.top(), letras.width(), donde.height());
    pintor->setPen(tinta);
    switch (tipo) {
    case tciTexto:
        if (opaco)
            pintor->fillRect(donde, fondo);
        ZCTextoImpreso(GetTexto(procesador), fuente, letras.width(), flags, pintor->device())
            .Pinta(pintor, escrito, linea, cuantas);
        break;
    case tciTextoEnriquecido: {
        QString texto = GetTexto(procesador);
        // Only a text painted whole is reduced to what fits; a piece of one is drawn from linea
        // on.
        if (linea == 0 && cuantas < 0)
            texto = ZCDocumento::GetLoQueCabe(texto, fuente, escrito.size(), pintor->device());
        pintor->setFont(fuente);
        pintor->setPen(Qt::black);
        ZCDrawer::DrawTextDocument(pintor, texto, escrito, nullptr, linea);
        break;
    }
    case tciDibujoEstatico: dibujo.Pinta(pintor, donde, GetAspectoDibujoControlInforme(objeto)); break;
    case tciCampoDibujo: {
        ZCIdentificadorPrimario campo;
        ZCClientFicha* origen = procesador.GetClientFicha();
        // A path that leads to a record uses the picture of its object field; the item's picture
        // is tried only when there is no record. If neither gives one, foto stays null and nothing
        // is drawn.
        const ZCFicha* ficha = campoDibujo.isEmpty() ? nullptr : origen->LoadCampoObjeto(campoDibujo, campo);
        const ZCCampoObjeto* suyo = ficha ? ficha->GetRegistro()->GetCampoObjeto(campo) : nullptr;
        const ZCImagen* item = ficha ? nullptr : ImagenDeItem(*origen, campoDibujo);
        const int aspecto = GetAspectoDibujoControlInforme(objeto);
        QImage foto = suyo   ? SinLoQueSobra(ImagenVisible(*suyo), donde.size(), aspecto, dpi)
                      : item ? SinLoQueSobra(item->GetImage(), donde.size(), aspecto, dpi)
                             : QImage();
        if (!foto.isNull())
            ZCDrawer::DrawImage(pintor, donde, aspecto, ImagenDePapel(std::move(foto), dpi));
        break;
    }
    case tciFigura:
        // The size of a line is in hundredths of an inch, too.
        ZCDrawer::DrawFigura(pintor, GetTipoDeFiguraControlInforme(objeto), donde, tinta, fondo,
                             GetPixelsInforme(GetLineaSizeControlInforme(objeto), dpi));
        break;
    case tciCodigoDeBarras:
        if (opaco)
            pintor->fillRect(donde, fondo);
        pintor->setFont(fuente);
        ZCDrawer::DrawBarCode(pintor, GetTipoBarCodeControlInforme(objeto), GetZoomControlInforme(objeto),
                              GetTexto(procesador), donde);
        break;
    case tciSubInforme:
    case tciSecuenciaDeEscape: break;
    }
}

SeccionImpresa::SeccionImpresa(const ZCMapObjeto* seccion, int dpi, int borde)
    : objeto(seccion), tipo(GetTipoSeccionInforme(seccion)), alto(GetAltoPixelsSeccionInforme(seccion, dpi)),
      seParte(GetPuedePartirseSeccionInforme(seccion))
{
    for (const ZCMapObjeto* control : GetSubObjetos(seccion, moControlInforme)) {
        controles.emplace_back(control, dpi, borde);
        // Once true it stays true, whatever the later controls say.
        crece = crece || controles.back().crece;
    }
}
