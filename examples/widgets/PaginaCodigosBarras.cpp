/*
 * Shows one bar code of each kind in a table, then an EAN-13 at another zoom and one with unfit
 * text. A small widget keeps type, zoom and text and leaves the drawing to ZCDrawer each time it
 * is painted. The page function places these widgets in three columns under their captions.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/drawing/ZCDrawer.h"

#include <QGridLayout>
#include <QPainter>

namespace {
class CodigoBarras : public QWidget
{
public:
    CodigoBarras(int tipo, int zoom, const QString& texto) : m_nTipo(tipo), m_zoom(zoom), m_texto(texto)
    {
        setMinimumSize(260, 120);
    }

protected:
    void paintEvent(QPaintEvent*) override
    {
        // Readers need dark bars on white, on dark desktops too.
        QPainter painter(this);
        painter.setRenderHint(QPainter::Antialiasing);
        painter.setPen(Qt::NoPen);
        painter.setBrush(Qt::white);
        painter.drawRoundedRect(rect(), 5, 5);
        painter.setPen(Qt::black);
        // The inset leaves a white margin around the bars, 14 pixels at either side, which readers
        // need to find where a code starts and ends.
        ZCDrawer::DrawBarCode(&painter, m_nTipo, m_zoom, m_texto, rect().adjusted(14, 10, -14, -8));
    }

private:
    int m_nTipo;
    int m_zoom;
    QString m_texto;
};
} // namespace

QWidget* PaginaCodigosBarras()
{
    // The order matters: the position in this table is passed on as the type, so entries have to
    // follow the numbers of the types in ZCDrawer.
    const struct
    {
        const char* nombre;
        const char* rotulo;
    } codigos[] = {{"EAN-13", "9788425314537"},
                   {"EAN-8", "84160652"},
                   {"UPC", "042284694728"},
                   {"Code 39", "EJEMPLO 39"},
                   {"Code 39 extendido", "Ejemplo 39"},
                   {"Interleaved 2 de 5", "26325347"},
                   {"Codabar", "31117013206375"},
                   {"Code 128", "Pedido 2026-00417"},
                   {"Code 11", "12-123413"}};
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->addWidget(Titulo(QStringLiteral("Códigos de barras")));
    exterior->addSpacing(8);
    auto* layout = new QGridLayout;
    layout->setHorizontalSpacing(18);
    int n = 0;
    // Captions and codes take alternate grid rows. With n = 4 the caption goes to row 2 and the
    // code to row 3, both in column 1.
    const auto pon = [&](const QString& leyenda, QWidget* widget) {
        layout->addWidget(Leyenda(leyenda), n / 3 * 2, n % 3);
        layout->addWidget(widget, n / 3 * 2 + 1, n % 3);
        ++n;
    };
    // The widget is built before pon raises n, so the first entry gets type 0.
    for (const auto& codigo : codigos)
        pon(QString::fromUtf8(codigo.nombre), new CodigoBarras(n, 0, QString::fromUtf8(codigo.rotulo)));
    // From here on n is 9 or more and only gives the place, so the type is named.
    pon(QStringLiteral("Tamaño usual (100 %)"),
        new CodigoBarras(ZCDrawer::Ean13, 100, QStringLiteral("9788425314537")));
    pon(QStringLiteral("Texto que no vale para EAN-13"), new CodigoBarras(ZCDrawer::Ean13, 0, QStringLiteral("12AB")));
    exterior->addLayout(layout, 1);
    return pagina;
}
