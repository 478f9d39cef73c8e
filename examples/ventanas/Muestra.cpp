/*
 * Invents values for windows that have no records behind them. PonMuestra looks at the class of a
 * widget and at the formula of its control, and puts in a number, a date, a picture, a mark or a
 * text. TextoDeMuestra produces text alone, choosing by the type of the field that the formula
 * names. Values taken from the samples depend only on a number, such as a row or the position of a
 * control, so the same number gives the same value again.
 */
#include "examples/ventanas/Muestra.h"

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZCEditFechaHora.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTextEdit.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/TablaEstructura.h"
#include "devgui/image/ZImageEdit.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QLocale>
#include <QPainter>

static const char* const textos[] = {"Café Moderno de Haro", "Ultramarinos Sáenz", "Bar La Estación",
                                     "Pastelería Hermanos Ruiz", "Marta Elizalde"};

// The number must not be negative: % keeps the sign, and -1 would divide by zero. From 0 to 4 the
// results are 1234.5, 617.25, 411.5, 308.625 and 246.9, and then they start again.
static double NumeroDeMuestra(int numero) { return 1234.5 / (numero % 5 + 1); }
// Steps of 17 days: 0 is 14 March 2026, 1 is 31 March and 2 is 17 April.
static QDate FechaDeMuestra(int numero) { return QDate(2026, 3, 14).addDays(17 * numero); }

static const ZCMapObjeto* CampoDe(const ZCFormula& formula, const ZCMapObjeto* tabla)
{
    // GetCampoFormula takes this variable as an argument; its value is not used afterwards.
    int especial = 0;
    const bool esCampo = formula.GetTipo() == ZCFormula::campo || formula.GetTipo() == ZCFormula::ruta;
    return tabla && esCampo ? GetCampoFormula(formula, tabla, especial) : nullptr;
}

QString TextoDeMuestra(const ZCFormula& formula, const ZCMapObjeto* tabla, int numero)
{
    // Null when there is no table or the formula is neither a field nor a path. The formula is
    // then calculated, so that a constant shows its own value.
    const ZCMapObjeto* campo = CampoDe(formula, tabla);
    if (!campo)
        return ZCCalculador(tabla, tabla).Calcular(formula).GetTexto();
    switch (GetTipoCampo(campo)) {
    case tcNumerico:
    case tcFormulaNumerica: return QLocale().toString(NumeroDeMuestra(numero), 'f', GetDecimalesCampo(campo));
    case tcFecha: return QLocale().toString(FechaDeMuestra(numero), QLocale::ShortFormat);
    case tcBooleano: return numero % 2 ? QStringLiteral("Sí") : QStringLiteral("No");
    default: return QString::fromUtf8(textos[numero % 5]);
    }
}

static QImage Bodegon()
{
    // The pixels of a new QImage are uninitialised; the gradient covers them all before anything
    // else is drawn.
    QImage imagen(320, 240, QImage::Format_RGB32);
    QPainter pintor(&imagen);
    pintor.setRenderHint(QPainter::Antialiasing);
    QLinearGradient fondo(0, 0, 0, 240);
    fondo.setColorAt(0, QColor(214, 226, 230));
    fondo.setColorAt(1, QColor(150, 112, 80));
    pintor.fillRect(imagen.rect(), fondo);
    pintor.setPen(Qt::NoPen);
    pintor.setBrush(QColor(94, 58, 38));
    pintor.drawRoundedRect(QRect(90, 70, 110, 120), 18, 18);
    pintor.setBrush(QColor(245, 240, 230));
    pintor.drawRect(QRect(102, 105, 86, 44));
    return imagen;
}

void PonMuestra(const ZCMapObjeto* control, QWidget* widget)
{
    // Only a control with a menu button is unwrapped; otherwise the browser itself goes through
    // the tests below.
    if (auto* envoltura = qobject_cast<ZAbstractBrowser*>(widget); envoltura && envoltura->GetWidget())
        if (GetTipoMenuBotonControl(control) != btnNinguno)
            widget = envoltura->GetWidget();
    const ZCMapObjeto* tabla = GetMapTablaDelControl(control);
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    // Makes neighbouring editors differ. Buttons, labels and group boxes leave it out and use the
    // default 0.
    const int numero = control->GetContenedor()->LocalizaObjeto(control);
    // The order matters. Editors with sample values of their own come first and need no formula.
    // Check buttons come before QAbstractButton, which could otherwise take them and set a
    // caption. A button without a formula shows the name of its control, while the widgets after
    // the empty test are left as they are.
    if (auto* editor = qobject_cast<ZNumberSpinBox*>(widget))
        editor->setValue(NumeroDeMuestra(numero));
    else if (auto* fecha = qobject_cast<ZCEditFechaHora*>(widget))
        fecha->setDate(FechaDeMuestra(numero));
    else if (auto* dibujo = qobject_cast<ZImageEdit*>(widget))
        dibujo->SetImagen(Bodegon());
    else if (auto* texto = qobject_cast<ZTextEdit*>(widget))
        texto->SetText(QStringLiteral("Prefiere que se le llame por la mañana. Paga siempre dentro del plazo."));
    else if (GetTipoControl(control) == ctBotonDeCheck)
        widget->setProperty("checked", true);
    else if (auto* boton = qobject_cast<QAbstractButton*>(widget))
        boton->setText(contenido.isEmpty() ? control->GetNombre() : TextoDeMuestra(contenido, tabla));
    else if (contenido.isEmpty())
        return;
    else if (auto* rotulo = qobject_cast<QLabel*>(widget))
        rotulo->setText(TextoDeMuestra(contenido, tabla));
    else if (auto* caja = qobject_cast<QGroupBox*>(widget))
        caja->setTitle(TextoDeMuestra(contenido, tabla));
    else if (auto* linea = qobject_cast<QLineEdit*>(widget))
        linea->setText(TextoDeMuestra(contenido, tabla, numero));
    else if (auto* lista = qobject_cast<QComboBox*>(widget))
        lista->addItem(TextoDeMuestra(contenido, tabla, numero));
}
