/*
 * Builds the keypad and does the sums. The display text is the current operand: `Lee()` parses it
 * and `Muestra()` writes a result back, after which the next digit begins a new number. Two
 * accumulators, each with its own pending operator, give products precedence over sums: a product
 * is folded into the sum only when an additive key or "=" closes it. Keyboard input goes through
 * the same keys as the mouse, by matching their texts.
 */
#include "devgui/widgets/ZCCalculadoraWidget.h"

#include "devgui/widgets/ZCCalcuBoton.h"

#include <QGridLayout>
#include <QKeyEvent>
#include <QLineEdit>
#include <QLocale>

ZCCalculadoraWidget::ZCCalculadoraWidget(QWidget* padre) : QWidget(padre), m_visor(new QLineEdit(QStringLiteral("0")))
{
    m_visor->setReadOnly(true);
    m_visor->setAlignment(Qt::AlignRight);
    // Neither the display nor the keys take the focus, so the calculator itself keeps it and
    // `keyPressEvent()` goes on receiving what is typed.
    m_visor->setFocusPolicy(Qt::NoFocus);
    setFocusPolicy(Qt::StrongFocus);
    // The keys must exist before `LayoutEstandar()`, which fetches the grid and moves three of
    // them.
    CreaTeclas();
    LayoutEstandar(false);
}

void ZCCalculadoraWidget::CreaTeclas()
{
    auto* rejilla = new QGridLayout(this);
    rejilla->addWidget(m_visor, 0, 0, 1, 6);
    // Makes a key without a place in the grid. Each one enters `m_teclas`, also when it is never
    // shown, because the keyboard looks there.
    const auto suelta = [&](const QString& texto, auto hace) {
        auto* boton = new ZCCalcuBoton(texto, this);
        boton->setFocusPolicy(Qt::NoFocus);
        connect(boton, &QToolButton::clicked, this, hace);
        m_teclas << boton;
        return boton;
    };
    const auto tecla = [&](const QString& texto, int fila, int columna, int ancho, auto hace) {
        rejilla->addWidget(suelta(texto, hace), fila, columna, 1, ancho);
    };
    tecla(tr("<--"), 1, 0, 2, [this] { Retrocede(); });
    tecla(tr("Borrar"), 1, 2, 2, [this] { BorraEntrada(); });
    tecla(tr("Borrar todo"), 1, 4, 2, [this] { Reinicia(); });

    tecla(tr("MC"), 2, 0, 1, [this] { m_memoria = ZCDecimal(); });
    tecla(tr("MR"), 3, 0, 1, [this] { Muestra(m_memoria); });
    tecla(tr("MS"), 4, 0, 1, [this] { GuardaEnMemoria(false); });
    tecla(tr("M+"), 5, 0, 1, [this] { GuardaEnMemoria(true); });

    // Puts 7, 8 and 9 on top: 7 gets row 2 + 2/3 = 2 and column 1 + 6%3 = 1, while 1 gets row 2 +
    // 8/3 = 4 and the same column. The digit is captured by value, since the loop variable is gone
    // when the key is clicked.
    for (int digito = 1; digito <= 9; ++digito)
        tecla(QString::number(digito), 2 + (9 - digito) / 3, 1 + (digito - 1) % 3, 1, [=] { Digito(digito); });
    m_cero = suelta(QStringLiteral("0"), [this] { Digito(0); });
    m_punto = suelta(QLocale().decimalPoint(), [this] { Punto(); });
    m_signo = suelta(tr("±"), [this] { CambiaSigno(); });

    tecla(tr("÷"), 2, 4, 1, [this] { MultiplicaODivide(Division); });
    tecla(tr("×"), 3, 4, 1, [this] { MultiplicaODivide(Producto); });
    tecla(tr("-"), 4, 4, 1, [this] { SumaOResta(Resta); });
    tecla(tr("+"), 5, 4, 1, [this] { SumaOResta(Suma); });

    tecla(tr("Raíz"), 2, 5, 1, [this] { Raiz(); });
    tecla(tr("%"), 3, 5, 1, [this] { Igual(true); });
    tecla(tr("1/x"), 4, 5, 1, [this] { Inverso(); });
    tecla(tr("="), 5, 5, 1, [this] { Igual(false); });
    suelta(tr("x²"), [this] { Cuadrado(); })->hide();
}

// Can be called again to switch layouts: the three keys leave the grid before they are placed
// anew. Without the sign, "0" spans columns 1 and 2 and the point stands in 3; with it, each key
// takes one column.
void ZCCalculadoraWidget::LayoutEstandar(bool conSigno)
{
    auto* rejilla = static_cast<QGridLayout*>(layout());
    for (QWidget* tecla : {m_cero, m_punto, m_signo})
        rejilla->removeWidget(tecla);
    rejilla->addWidget(m_cero, 5, 1, 1, conSigno ? 1 : 2);
    rejilla->addWidget(m_punto, 5, conSigno ? 2 : 3);
    if (conSigno)
        rejilla->addWidget(m_signo, 5, 3);
    m_signo->setVisible(conSigno);
}

/// Presses the key that shows what was typed.
void ZCCalculadoraWidget::keyPressEvent(QKeyEvent* evento)
{
    QString texto = evento->text();
    // Keys whose text differs from the label are mapped here. The strings must be the ones passed
    // to `tr()` in `CreaTeclas()`, or the comparison below finds no key in a translated program.
    switch (evento->key()) {
    case Qt::Key_Asterisk: texto = tr("×"); break;
    case Qt::Key_Slash: texto = tr("÷"); break;
    case Qt::Key_Return:
    case Qt::Key_Enter: texto = tr("="); break;
    case Qt::Key_Backspace: texto = tr("<--"); break;
    case Qt::Key_Delete: texto = tr("Borrar"); break;
    case Qt::Key_twosuperior: texto = tr("x²"); break;
    // Both comma and period give the decimal point of the locale, whichever that is.
    case Qt::Key_Comma:
    case Qt::Key_Period: texto = QLocale().decimalPoint(); break;
    default: break;
    }
    for (ZCCalcuBoton* boton : qAsConst(m_teclas)) {
        if (boton->text() == texto) {
            boton->click(); // an animated one takes its time, and the same key twice meanwhile counts once
            return;
        }
    }
    QWidget::keyPressEvent(evento);
}

QString ZCCalculadoraWidget::GetTexto() const { return m_visor->text(); }

ZCDecimal ZCCalculadoraWidget::Lee() const
{
    ZCDecimal valor;
    // `ZCDecimal` is handed a point, while the display uses the sign of the locale; `Muestra()`
    // does the reverse.
    valor.setFromString(m_visor->text().replace(QLocale().decimalPoint(), QLatin1Char('.')));
    return valor;
}

void ZCCalculadoraWidget::Muestra(const ZCDecimal& valor)
{
    m_visor->setText(valor.toString().replace(QLatin1Char('.'), QLocale().decimalPoint()));
    // Marks the text as a finished value: digits replace it and backspace leaves it alone.
    m_espera = true;
    m_fallo = false;
}

void ZCCalculadoraWidget::Reinicia()
{
    m_suma = m_producto = ZCDecimal();
    m_sumaPendiente = m_productoPendiente = Ninguno;
    Muestra(ZCDecimal());
}

void ZCCalculadoraWidget::Falla()
{
    // The order matters, because `Reinicia()` ends in `Muestra()`, which clears `m_fallo`. It also
    // leaves `m_espera` set, so the next digit replaces the message.
    Reinicia();
    m_visor->setText(tr("####"));
    m_fallo = true;
}

void ZCCalculadoraWidget::Digito(int digito)
{
    if (m_visor->text() == QLatin1String("0") && digito == 0)
        return;
    if (m_espera)
        m_visor->clear();
    m_espera = m_fallo = false;
    m_visor->setText(m_visor->text() + QString::number(digito));
}

void ZCCalculadoraWidget::Punto()
{
    // A point typed first gives "0." and not a bare point.
    if (m_espera)
        m_visor->setText(QStringLiteral("0"));
    m_espera = m_fallo = false;
    if (!m_visor->text().contains(QLocale().decimalPoint()))
        m_visor->setText(m_visor->text() + QLocale().decimalPoint());
}

void ZCCalculadoraWidget::Retrocede()
{
    if (m_espera)
        return;
    QString texto = m_visor->text();
    texto.chop(1);
    // Deleting the last character shows "0" and waits for a new number, so that 7 typed next gives
    // "7" and not "07".
    m_espera = texto.isEmpty();
    m_visor->setText(m_espera ? QStringLiteral("0") : texto);
}

void ZCCalculadoraWidget::BorraEntrada()
{
    // Drops only the number being typed; accumulators and pending operators stay, so 5 + 3, this
    // key, 4 and "=" give 9.
    if (!m_espera)
        Muestra(ZCDecimal());
}

bool ZCCalculadoraWidget::Calcula(const ZCDecimal& operando, EOperador operador)
{
    switch (operador) {
    case Suma: m_suma += operando; break;
    case Resta: m_suma -= operando; break;
    case Producto: m_producto *= operando; break;
    case Division:
        // Division by zero is the one case that fails. `Falla()` has then already reset
        // everything, so callers just return.
        if (operando == ZCDecimal()) {
            Falla();
            return false;
        }
        m_producto /= operando;
        break;
    case Ninguno: break;
    }
    return true;
}

void ZCCalculadoraWidget::SumaOResta(EOperador operador)
{
    if (!TerminaPendientes())
        return;
    Muestra(m_suma);
    m_sumaPendiente = operador;
}

void ZCCalculadoraWidget::MultiplicaODivide(EOperador operador)
{
    // The first factor only fills the accumulator; later ones are applied from left to right, so
    // 12 ÷ 4 × 5 goes through 3 to 15. The pending sum is not touched.
    const ZCDecimal operando = Lee();
    if (m_productoPendiente == Ninguno)
        m_producto = operando;
    else if (!Calcula(operando, m_productoPendiente))
        return;
    Muestra(m_producto);
    m_productoPendiente = operador;
}

bool ZCCalculadoraWidget::TerminaPendientes()
{
    // For 2 + 3 × 4 the display holds 4, the product 3 and the sum 2. The product becomes 12 and
    // serves as operand of the sum, which becomes 14. With no sum pending, the operand itself
    // becomes the sum.
    ZCDecimal operando = Lee();
    if (m_productoPendiente != Ninguno) {
        if (!Calcula(operando, m_productoPendiente))
            return false;
        operando = m_producto;
        m_producto = ZCDecimal();
        m_productoPendiente = Ninguno;
    }
    if (m_sumaPendiente == Ninguno)
        m_suma = operando;
    else
        Calcula(operando, m_sumaPendiente);
    m_sumaPendiente = Ninguno;
    return true;
}

void ZCCalculadoraWidget::Igual(bool porcentaje)
{
    if (!TerminaPendientes())
        return;
    // The percent key finishes the calculation and then divides by 100: 50 × 10 % gives 5.
    Muestra(porcentaje ? m_suma / ZCDecimal(100) : m_suma);
    m_suma = ZCDecimal();
}

void ZCCalculadoraWidget::Raiz()
{
    // Replaces just the displayed operand, so pending operations go on with the root: 9 + 16,
    // root, "=" gives 13.
    const ZCDecimal operando = Lee();
    if (operando < ZCDecimal())
        Falla();
    else
        Muestra(sqrt(operando));
}

void ZCCalculadoraWidget::Inverso()
{
    const ZCDecimal operando = Lee();
    if (operando == ZCDecimal())
        Falla();
    else
        Muestra(ZCDecimal(1) / operando);
}

void ZCCalculadoraWidget::CambiaSigno()
{
    const ZCDecimal valor = Lee();
    // Edits the text rather than calling `Muestra()`, so a number can still be typed on after the
    // sign changes. Zero gets no sign.
    if (valor > ZCDecimal())
        m_visor->setText(QLatin1Char('-') + m_visor->text());
    else if (valor < ZCDecimal())
        m_visor->setText(m_visor->text().mid(1));
}

void ZCCalculadoraWidget::Cuadrado()
{
    const ZCDecimal operando = Lee();
    Muestra(operando * operando);
}

void ZCCalculadoraWidget::GuardaEnMemoria(bool sumando)
{
    // The pending calculation is finished first, so its result is stored. It may itself fail,
    // hence the second test, which keeps the old memory.
    if (!m_fallo)
        Igual(false);
    if (!m_fallo)
        m_memoria = sumando ? m_memoria + Lee() : Lee();
}

#include "moc_ZCCalculadoraWidget.cpp"
