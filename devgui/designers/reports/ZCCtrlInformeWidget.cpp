/*
 * Paints a report control at 96 dpi much as it will look on paper, choosing the drawing by its
 * type and leaving the strokes to ZCDrawer. Texts show their formula or, failing that, the name;
 * bar codes show a sample, as there is no value yet. What has no picture of its own to show falls
 * back to PintaRotulo, an icon beside the identifier. Fonts and line widths are converted to the
 * same resolution as the rectangles, so that proportions hold on every screen.
 */
#include "devgui/designers/reports/ZCCtrlInformeWidget.h"

#include "basegui/drawing/ZCDrawer.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/SeccionInforme.h"
#include "core/model/ZCImagen.h"
#include "devgui/designers/controls/TextoDeFormula.h"
#include "devgui/widgets/colores/Papel.h"

#include <QPainter>

/// A text that each symbology can write.
static const char* const ejemplosBarCode[] = {"9788425314537",
                                              "84160652",
                                              "042284694728",
                                              "EJEMPLO DE CODE 39",
                                              "Ejemplo de Ext Code 39",
                                              "26325347",
                                              "31117013206375",
                                              "AEJEMPLO DE CODE 128 CON START A",
                                              "12-123413"};
// paintEvent uses the type of the control both as index into the samples and as the code given to
// ZCDrawer. A new symbology therefore needs a sample at its own position and the same number in
// both enumerations, or this does not compile.
static_assert(std::size(ejemplosBarCode) == barNumeroDeTipos && int(barNumeroDeTipos) == ZCDrawer::NumeroDeBarCodes);
// What a control says is what is drawn.
static_assert(int(barEan13) == ZCDrawer::Ean13 && int(barEan8) == ZCDrawer::Ean8 && int(barUPC) == ZCDrawer::Upc &&
              int(barCode39) == ZCDrawer::Code39 && int(barCode39ext) == ZCDrawer::Code39Ext &&
              int(barInterleaved25) == ZCDrawer::Interleaved25 && int(barCodabar) == ZCDrawer::Codabar &&
              int(barCode128) == ZCDrawer::Code128 && int(barCode11) == ZCDrawer::Code11);

ZCCtrlInformeWidget::ZCCtrlInformeWidget(const ZCMapObjeto* control, QWidget* padre) : QFrame(padre), m_control(control)
{
}

// Reads the control without a test, so it must still exist; paintEvent checks that first.
void ZCCtrlInformeWidget::GetTextoControl(QString& texto) const
{
    texto = TextoDeFormula(GetContenidoControlInforme(m_control));
    if (texto.isEmpty())
        texto = m_control->GetNombre();
}

/// As large as on paper, beside rectangles of that resolution.
QFont ZCCtrlInformeWidget::GetFuente() const
{
    QFont fuente = FuenteDePapel(GetFuenteControlInforme(m_control));
    // On a screen of 120 logical dpi, 10 points become 10 * 96 / 120 = 8, so the text keeps its
    // proportion to the control.
    fuente.setPointSizeF(fuente.pointSizeF() * dpi / logicalDpiY());
    return fuente;
}

void ZCCtrlInformeWidget::PintaRotulo(QPainter& pintor) const
{
    QString icono;
    GetMimeSourceIcosTipoControlInforme(GetTipoControlInforme(m_control), icono);
    const QPixmap pixmap(icono);
    const int ancho = pixmap.width();
    const QString texto = m_control->GetIdentificador().GetTexto();
    constexpr int flags = Qt::AlignHCenter | Qt::AlignVCenter;
    // The text is centred alone first, then text and icon are moved apart around that place. In a
    // widget 200 wide with a text of 60 and an icon of 16, the text goes from 70 to 70 + 8 + 5 =
    // 83, and the icon starts at 70 + 8 - 16 = 62 and ends at 78, which leaves a gap of 5.
    const QRect lugar = pintor.boundingRect(rect(), flags, texto);
    // The background is that of paper.
    pintor.setPen(Qt::black);
    ZCDrawer::DrawText(&pintor, texto, lugar.translated(ancho / 2 + 5, 0), flags);
    ZCDrawer::DrawPixmap(&pintor, QRect(lugar.left() + ancho / 2 - ancho, 0, ancho, height()),
                         ZCDrawer::OriginalCentrado, pixmap);
}

void ZCCtrlInformeWidget::paintEvent(QPaintEvent*)
{
    if (!m_control)
        return;
    QPainter pintor(this);
    const QRect todo = rect();
    const QColor tinta = ColorDePapel(GetColorForegroundControlInforme(m_control));
    const QColor fondo = ColorDePapel(GetColorBackgroundControlInforme(m_control));
    const bool opaco = GetFondoOpacoControlInforme(m_control);
    // Called after the font is set and just before drawing, by the types that take their colours
    // from the painter. Figures get theirs as arguments instead.
    const auto ponColores = [&] {
        ZCDrawer::SetColores(&pintor, tinta, fondo, opaco ? Qt::OpaqueMode : Qt::TransparentMode, nullptr, nullptr,
                             nullptr);
    };
    const ZCImagen* dibujo = nullptr;
    switch (GetTipoControlInforme(m_control)) {
    case tciTexto: {
        QString texto;
        GetTextoControl(texto);
        pintor.setFont(GetFuente());
        ponColores();
        ZCDrawer::DrawText(&pintor, texto, todo, GetAlineamientoQtControlInforme(m_control));
        break;
    }
    case tciTextoEnriquecido: {
        const QString texto = TextoDeFormula(GetCampoObjetoTextoControlInforme(m_control));
        pintor.setFont(GetFuente());
        ponColores();
        // An empty formula leaves the name, as GetTextoControl does for plain texts, so that the
        // control can still be told from others.
        ZCDrawer::DrawTextDocument(&pintor, texto.isEmpty() ? m_control->GetNombre() : texto, todo);
        break;
    }
    case tciDibujoEstatico:
        dibujo = GetImagenDibujoControlInforme(m_control);
        // Without an image the label is drawn, so the control does not vanish from the section.
        if (dibujo && !dibujo->isNull())
            ZCDrawer::DrawImage(&pintor, todo, GetAspectoDibujoControlInforme(m_control), dibujo->GetImage());
        else
            PintaRotulo(pintor);
        break;
    case tciFigura:
        // The line width is converted to pixels at the same resolution as the rectangle.
        ZCDrawer::DrawFigura(&pintor, GetTipoDeFiguraControlInforme(m_control), todo, tinta, fondo,
                             GetPixelsInforme(GetLineaSizeControlInforme(m_control), dpi));
        break;
    case tciCodigoDeBarras: {
        // As unsigned, a negative type turns into a very large number, so the one comparison below
        // keeps the index inside the table at both ends.
        const uint tipo = uint(GetTipoBarCodeControlInforme(m_control));
        if (tipo >= std::size(ejemplosBarCode)) {
            PintaRotulo(pintor);
            break;
        }
        ponColores();
        // An opaque background covers the whole control, also where the bars do not reach.
        if (opaco)
            pintor.fillRect(todo, fondo);
        ZCDrawer::DrawBarCode(&pintor, int(tipo), GetZoomControlInforme(m_control),
                              QString::fromLatin1(ejemplosBarCode[tipo]), todo);
        break;
    }
    // These types have no preview of their own: the label tells what they are.
    case tciCampoDibujo:
    case tciSubInforme:
    case tciSecuenciaDeEscape: PintaRotulo(pintor); break;
    }
}

#include "moc_ZCCtrlInformeWidget.cpp"
