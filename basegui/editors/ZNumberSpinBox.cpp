/*
 * Shows, reads and steps a number held in m_valor, with limits, prefix, suffix, grouping and
 * currency around it. Typed text goes through Cifra, which strips what surrounds the number, and
 * MotivoDeCifra, which tells what is wrong with it; OnTextEdited and Interpreta then hand the
 * result to PonValor. PonValor changes the value and sends the signals, and Muestra writes it back
 * through Formatea. While m_tecleando is set, new limits or a new prefix do not replace what is
 * being typed.
 */
#include "basegui/editors/ZNumberSpinBox.h"

#include <QKeyEvent>
#include <QLineEdit>
#include <QPointer>
#include <QStyleOptionSpinBox>

ZNumberSpinBox::ZNumberSpinBox(QWidget* parent)
    : ZCCampoTecleado(parent), m_valor(ZCNumeroTexto::DeDouble(0)), m_minimo(ZCNumeroTexto::DeDouble(0)),
      m_maximo(ZCNumeroTexto::DeTexto(QStringLiteral("99.99"))), m_paso(ZCNumeroTexto::DeDouble(1))
{
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    setAlignment(Qt::AlignRight);
    connect(lineEdit(), &QLineEdit::textEdited, this, &ZNumberSpinBox::OnTextEdited);
    Muestra();
}

// The new limit wins and pushes the other one along: with 0 to 99.99, a minimum of 150 gives 150
// to 150.
void ZNumberSpinBox::setMinimum(double minimo) { setRange(minimo, qMax(minimo, maximum())); }
void ZNumberSpinBox::setMaximum(double maximo) { setRange(qMin(maximo, minimum()), maximo); }

void ZNumberSpinBox::setRange(double minimo, double maximo)
{
    m_minimo = ZCNumeroTexto::DeDouble(minimo);
    m_maximo = ZCNumeroTexto::DeDouble(qMax(minimo, maximo));
    PonValor(Acotado(m_valor), !m_tecleando);
    updateGeometry();
}

void ZNumberSpinBox::setRangeText(const QString& textoMinimo, const QString& textoMaximo)
{
    const ZCNumeroTexto minimo = ZCNumeroTexto::DeCientifico(textoMinimo);
    const ZCNumeroTexto maximo = ZCNumeroTexto::DeCientifico(textoMaximo);
    // Both limits are checked before either member changes, so a wrong pair leaves the old range
    // whole.
    if (minimo.EsNulo() || maximo.EsNulo() || maximo < minimo)
        return;
    m_minimo = minimo;
    m_maximo = maximo;
    PonValor(Acotado(m_valor), !m_tecleando);
    updateGeometry();
}

void ZNumberSpinBox::setSingleStep(double paso) { m_paso = ZCNumeroTexto::DeDouble(qMax(0.0, paso)); }

void ZNumberSpinBox::setDecimals(int decimales)
{
    m_decimales = qBound(0, decimales, 99);
    PonAdornos(m_prefijo, m_sufijo);
    if (!hasFocus())
        Interpreta(); // what had too many may be a number now
}

void ZNumberSpinBox::setPrefix(const QString& prefijo) { PonAdornos(prefijo, m_sufijo); }
void ZNumberSpinBox::setSuffix(const QString& sufijo) { PonAdornos(m_prefijo, sufijo); }

void ZNumberSpinBox::PonAdornos(const QString& prefijo, const QString& sufijo)
{
    // Must be read before the members change, since SinAdornos cuts off the prefix and suffix they
    // hold now.
    const QString escrito = SinAdornos(text());
    m_prefijo = prefijo;
    m_sufijo = sufijo;
    if (!m_tecleando) {
        Muestra();
    } else if (m_prefijo + escrito + m_sufijo != text()) {
        // What is being typed stays, and so does the cursor in it.
        const int delFinal = text().size() - lineEdit()->cursorPosition();
        const QSignalBlocker bloqueo(lineEdit());
        lineEdit()->setText(m_prefijo + escrito + m_sufijo);
        // Counting from the end makes room for a new prefix: with "12" and the cursor at 1,
        // delFinal is 1, and in "€ 12" the cursor lands at 3, still between the digits.
        lineEdit()->setCursorPosition(qMax(0, text().size() - delFinal));
        AjustaLetra();
    }
    updateGeometry();
}

void ZNumberSpinBox::SetFormatoNumerico(int formato)
{
    m_formato = formato;
    PonAdornos(m_prefijo, m_sufijo);
}

QString ZNumberSpinBox::cleanText() const { return SinAdornos(text()).trimmed(); }

void ZNumberSpinBox::setValue(double valor)
{
    // NaN and infinity change nothing. Rounding comes before the limits, so it cannot carry a
    // bounded value out of the range again.
    if (qIsFinite(valor))
        PonValor(Acotado(ZCNumeroTexto::DeDouble(valor).Redondeado(m_decimales)), true);
}

void ZNumberSpinBox::setValueText(const QString& escrito)
{
    const ZCNumeroTexto valor = ZCNumeroTexto::DeCientifico(escrito);
    // The limits are for what is typed: what has been stored before they came is shown as it is.
    if (escrito.isEmpty() || !valor.EsNulo())
        PonValor(valor, true);
}

void ZNumberSpinBox::clear() { PonValor(ZCNumeroTexto(), true); }

ZCNumeroTexto ZNumberSpinBox::Acotado(const ZCNumeroTexto& valor) const
{
    if (valor.EsNulo())
        return valor;
    return valor < m_minimo ? m_minimo : m_maximo < valor ? m_maximo : valor;
}

void ZNumberSpinBox::PonValor(const ZCNumeroTexto& valor, bool muestra)
{
    // m_valor is set before the signals so that slots read the new number. The first signal may
    // end in the deletion of this editor, so vive is asked before the second.
    const QPointer<QWidget> vive(this);
    const bool cambia = valor != m_valor;
    m_valor = valor;
    if (muestra)
        Muestra();
    update();
    if (cambia)
        emit valueTextChanged(valueText());
    if (cambia && vive)
        emit valueChanged(value());
}

void ZNumberSpinBox::OnTextEdited(const QString& texto)
{
    AjustaLetra();
    // Out of range the value waits: with 0 to 99.99, typing 150 gives 1, then 15, and stays at 15
    // until the text fits.
    QString copia = texto;
    int pos = 0;
    if (keyboardTracking() && validate(copia, pos) == QValidator::Acceptable)
        PonValor(ZCNumeroTexto::DeTecleado(Cifra(texto), locale(), m_decimales), false);
}

void ZNumberSpinBox::Interpreta()
{
    // What is none stays, for who typed it to correct.
    if (!m_tecleando || !GetMotivo().isEmpty())
        return;
    const QString cifra = Cifra(text());
    const ZCNumeroTexto valor = ZCNumeroTexto::DeTecleado(cifra, locale(), m_decimales);
    // Emptied text empties the value. MotivoDeCifra does not object to a lone "-", so if that
    // gives no number, the last value is shown again.
    PonValor(cifra.isEmpty() || !valor.EsNulo() ? valor : m_valor, true);
}

void ZNumberSpinBox::Muestra()
{
    m_tecleando = false;
    const QString texto = Formatea(m_valor, SeEscribeEn(this) && !isReadOnly());
    if (texto != text()) {
        const QSignalBlocker bloqueo(lineEdit());
        const bool todo = lineEdit()->hasSelectedText() && lineEdit()->selectedText() == text();
        lineEdit()->setText(texto);
        if (todo) // what is typed still replaces it
            lineEdit()->selectAll();
    }
    AjustaLetra();
    update();
}

// Measures with the font of the widget and not of the line, so that one shrinking does not build
// on another. With letters of 16 pixels, room for 60 and a text of 120, alto starts at 9; the loop
// tries 8 first and goes on down while the text is too wide, to 1 at the least.
void ZNumberSpinBox::AjustaLetra()
{
    constexpr int margen = 6; // of the line, and the cursor
    const int sitio = lineEdit()->width() - margen, ancho = fontMetrics().horizontalAdvance(text());
    QFont letra = font();
    if (!m_tecleando && ancho > sitio && sitio > 0) {
        int alto = qMax(1, fontInfo().pixelSize() * sitio / ancho) + 1;
        do
            letra.setPixelSize(--alto);
        while (alto > 1 && QFontMetrics(letra).horizontalAdvance(text()) > sitio);
    }
    if (lineEdit()->font() != letra)
        lineEdit()->setFont(letra);
}

QString ZNumberSpinBox::Formatea(const ZCNumeroTexto& valor, bool editando) const
{
    if (valor.EsNulo())
        return QString();
    const QLocale local = locale();
    QString numero = valor.GetTexto(m_decimales);
    if (m_formato != FormatoNinguno && !editando) {
        const int punto = numero.indexOf(QLatin1Char('.'));
        const int inicio = numero.startsWith(QLatin1Char('-')) ? 1 : 0;
        // Counts back in threes from the point: in 1234567.89 it is at 7, so G goes in at 4 and at
        // 1, giving 1G234G567.89. Stopping above inicio keeps -123456 from becoming -G123G456.
        for (int i = (punto < 0 ? numero.size() : punto) - 3; i > inicio; i -= 3)
            numero.insert(i, QLatin1Char('G'));
    }
    // G keeps the place until the point has been replaced. Where points group, 1G234.50 becomes
    // 1G234,50 and then 1.234,50; real separators put in earlier would have turned into commas.
    numero.replace(QLatin1Char('.'), local.decimalPoint()).replace(QLatin1Char('G'), local.groupSeparator());
    if (m_formato == FormatoMoneda && !editando) {
        // The place of the sign of the currency is taken from an amount that Qt writes.
        QString moneda = local.toCurrencyString(1);
        int inicio = 0;
        int fin = moneda.size();
        while (inicio < fin && !moneda.at(inicio).isDigit())
            ++inicio;
        while (fin > inicio && !moneda.at(fin - 1).isDigit())
            --fin;
        // Replaces from the first digit to the last: "1,00 €" with 1.234,50 gives "1.234,50 €".
        numero = moneda.replace(inicio, fin - inicio, numero);
    }
    return m_prefijo + numero + m_sufijo;
}

QString ZNumberSpinBox::SinAdornos(const QString& texto) const
{
    QString sz = texto;
    if (!m_prefijo.isEmpty() && sz.startsWith(m_prefijo))
        sz.remove(0, m_prefijo.size());
    if (!m_sufijo.isEmpty() && sz.endsWith(m_sufijo))
        sz.chop(m_sufijo.size());
    return sz;
}

QString ZNumberSpinBox::Cifra(const QString& texto) const
{
    QString cifra = SinAdornos(texto).trimmed();
    // At an end, or behind the minus: "12€50" is no number.
    const QString moneda = locale().currencySymbol();
    // Steps over a sign, so that "-€50" gives "-50". For empty text contains is true as well, and
    // qMin keeps inicio at 0.
    const int inicio = QStringLiteral("-+\u2212").contains(cifra.left(1)) ? qMin(1, cifra.size()) : 0;
    if (cifra.endsWith(moneda))
        cifra.chop(moneda.size());
    else if (cifra.midRef(inicio).startsWith(moneda))
        cifra.remove(inicio, moneda.size());
    return cifra.trimmed();
}

/// A sign or a point with which a number may begin, and nothing yet.
static bool EsComienzoDeNumero(const QString& cifra)
{
    return QStringList{"-", "+", ".", ",", "-.", "-,", "+.", "+,"}.contains(cifra);
}

// An empty answer means that nothing is wrong. Decimals are judged first, so that too many of them
// get their own message even if the number cannot be read. The limits themselves are allowed.
QString ZNumberSpinBox::MotivoDeCifra(const QString& cifra) const
{
    const ZCNumeroTexto valor = ZCNumeroTexto::DeTecleado(cifra, locale(), m_decimales);
    if (cifra.isEmpty() || EsComienzoDeNumero(cifra))
        return {};
    const int decimales = ZCNumeroTexto::DeEscrito(cifra, locale()).GetDecimales();
    if (qMax(decimales, valor.GetDecimales()) > m_decimales)
        return m_decimales ? tr("Decimales, como mucho: %1.").arg(m_decimales) : tr("No admite decimales.");
    if (valor.EsNulo())
        return tr("No es un número escrito como %1.").arg(locale().toString(1234.5, 'f', qMin(m_decimales, 2)));
    if (valor < m_minimo || m_maximo < valor)
        return tr("Tiene que estar entre %1 y %2.").arg(Formatea(m_minimo, false), Formatea(m_maximo, false));
    return {};
}

// Once nobody is typing there is no complaint, not even about a stored value outside the range.
QString ZNumberSpinBox::GetMotivo() const { return m_tecleando ? MotivoDeCifra(Cifra(text())) : QString(); }

// Does not answer Invalid, with which a spin box refuses the key. A lone sign has no message, but
// is Intermediate too, so OnTextEdited takes no value from it.
QValidator::State ZNumberSpinBox::validate(QString& texto, int&) const
{
    const QString cifra = Cifra(texto);
    return MotivoDeCifra(cifra).isEmpty() && !EsComienzoDeNumero(cifra) ? QValidator::Acceptable
                                                                        : QValidator::Intermediate;
}

QAbstractSpinBox::StepEnabled ZNumberSpinBox::stepEnabled() const
{
    if (isReadOnly())
        return StepNone;
    StepEnabled pasos = StepNone;
    if (wrapping() || m_valor.EsNulo() || m_valor < m_maximo)
        pasos |= StepUpEnabled;
    if (wrapping() || m_valor.EsNulo() || m_minimo < m_valor)
        pasos |= StepDownEnabled;
    return pasos;
}

void ZNumberSpinBox::stepBy(int pasos)
{
    Interpreta();
    if (!GetMotivo().isEmpty())
        return;
    // An empty editor starts at 0 or the limit nearest to it: with a minimum of 10 and a step of
    // 1, one step up gives 11.
    ZCNumeroTexto valor = m_valor.EsNulo() ? Acotado(ZCNumeroTexto::DeDouble(0)) : m_valor;
    for (int i = 0; i < qAbs(pasos); ++i)
        valor = valor + (pasos > 0 ? m_paso : -m_paso);
    // What passes a limit lands on the other one without remainder: in 0 to 99.99, a step of 1
    // from 99.5 gives 0.
    if (wrapping())
        valor = m_maximo < valor ? m_minimo : valor < m_minimo ? m_maximo : valor;
    PonValor(Acotado(valor), true);
    selectAll();
}

void ZNumberSpinBox::keyPressEvent(QKeyEvent* event)
{
    const QString tecla = event->text();
    if (m_decimales >= 3 && !isReadOnly() && (tecla == QLatin1String(".") || tecla == QLatin1String(","))) {
        // Either key writes the decimal point of the language, since keypads know only one, and "1.250" could mean
        // both.
        QKeyEvent punto(event->type(), event->key(), event->modifiers(), locale().decimalPoint());
        ZCCampoTecleado::keyPressEvent(&punto);
    } else {
        ZCCampoTecleado::keyPressEvent(event);
    }
}

void ZNumberSpinBox::changeEvent(QEvent* event)
{
    QAbstractSpinBox::changeEvent(event);
    if (event->type() == QEvent::FontChange || event->type() == QEvent::StyleChange)
        AjustaLetra();
    // The language decides the decimal point, and being read-only brings the grouping back, so the
    // text is written anew.
    if (!m_tecleando && (event->type() == QEvent::LocaleChange || event->type() == QEvent::ReadOnlyChange))
        Muestra();
}

void ZNumberSpinBox::resizeEvent(QResizeEvent* event)
{
    // The base class lays out the line first; before that, AjustaLetra would measure the old
    // width.
    QAbstractSpinBox::resizeEvent(event);
    AjustaLetra();
}

/// With its usual digits.
int ZNumberSpinBox::AltoDeLinea() const
{
    // The hint of the line follows its shrunken font, so the difference is added back: a hint of
    // 14 with letters 8 high, where the usual ones have 16, gives 22.
    return lineEdit()->sizeHint().height() + fontMetrics().height() - lineEdit()->fontMetrics().height();
}

QSize ZNumberSpinBox::sizeHint() const
{
    ensurePolished();
    // The limits set the width, not the value, so the field keeps its size while the number
    // changes. A very long limit counts with 18 characters, besides the length of prefix and
    // suffix.
    const auto ancho = [this](const ZCNumeroTexto& valor) {
        return fontMetrics().horizontalAdvance(Formatea(valor, false).left(18 + m_prefijo.size() + m_sufijo.size()));
    };
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    const QSize contenido(qMax(ancho(m_minimo), ancho(m_maximo)) + fontMetrics().averageCharWidth(), AltoDeLinea());
    return style()->sizeFromContents(QStyle::CT_SpinBox, &opcion, contenido, this);
}

QSize ZNumberSpinBox::minimumSizeHint() const
{
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    return style()->sizeFromContents(QStyle::CT_SpinBox, &opcion,
                                     QSize(fontMetrics().averageCharWidth() * 5, AltoDeLinea()), this);
}
