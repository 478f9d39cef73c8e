/*
 * Paints a sheet with the icons of the resource manager in a fixed grid, each beside its enum key,
 * and registers it as one window.
 */
#include "examples/ventanas/Ventanas.h"

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QMetaEnum>
#include <QPainter>
#include <QWidget>

namespace {
/// All icons with their names, as small as menus show them.
class HojaDeIconos : public QWidget
{
public:
    // Makes room for 256 icons, rounded up to full rows: (256 + 7) / 8 = 32 rows, so 1200 by 704
    // pixels. Icons beyond that would be painted outside the widget.
    HojaDeIconos() { setFixedSize(columnas * ancho, (256 + columnas - 1) / columnas * alto); }

protected:
    void paintEvent(QPaintEvent*) override
    {
        QPainter pintor(this);
        QFont fuente = font();
        fuente.setPointSizeF(7);
        pintor.setFont(fuente);
        const auto nombres = QMetaEnum::fromType<ZCGestorRecursos::EIdIcono>();
        for (int i = 0; i < nombres.keyCount(); ++i) {
            // Icon 10 goes to column 2, row 1: x = 2 * 150 + 4 = 304 and y = 22.
            const QRect celda(i % columnas * ancho + 4, i / columnas * alto, ancho - 4, alto);
            // The key's position is used as the icon's value, so picture and name match only while
            // the enum counts up from 0 without gaps.
            const QIcon icono = GetGestorRecursos()->GetIcono(ZCGestorRecursos::EIdIcono(i));
            icono.paint(&pintor, QRect(celda.left(), celda.top() + 3, 16, 16));
            pintor.drawText(celda.adjusted(21, 0, 0, 0), Qt::AlignVCenter, QLatin1String(nombres.key(i)));
        }
    }

private:
    static constexpr int columnas = 8;
    static constexpr int ancho = 150;
    static constexpr int alto = 22;
};
} // namespace

void VentanasIconos(ListaVentanas& ventanas)
{
    ventanas << Ventana{"iconos", "Iconos", [] { return new HojaDeIconos; }};
}
