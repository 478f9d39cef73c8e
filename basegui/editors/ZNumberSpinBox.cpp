#include "basegui/editors/ZNumberSpinBox.h"

#include <QKeyEvent>
#include <QLineEdit>
#include <QStyleOptionSpinBox>

ZNumberSpinBox::ZNumberSpinBox(QWidget* pParent)
    : QAbstractSpinBox(pParent), m_valor(ZCNumeroTexto::DeDouble(0)), m_minimo(ZCNumeroTexto::DeDouble(0)),
      m_maximo(ZCNumeroTexto::DeTexto(QStringLiteral("99.99"))), m_paso(ZCNumeroTexto::DeDouble(1))
{
    setFocusPolicy(Qt::StrongFocus);
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    setAlignment(Qt::AlignRight);
    connect(lineEdit(), &QLineEdit::textEdited, this, &ZNumberSpinBox::OnTextEdited);
    Muestra();
}

void ZNumberSpinBox::setMinimum(double dMinimo) { setRange(dMinimo, qMax(dMinimo, maximum())); }
void ZNumberSpinBox::setMaximum(double dMaximo) { setRange(qMin(dMaximo, minimum()), dMaximo); }

void ZNumberSpinBox::setRange(double dMinimo, double dMaximo)
{
    m_minimo = ZCNumeroTexto::DeDouble(dMinimo);
    m_maximo = ZCNumeroTexto::DeDouble(qMax(dMinimo, dMaximo));
    PonValor(Acotado(m_valor), true);
    updateGeometry();
}

void ZNumberSpinBox::setRangeText(const QString& szMinimo, const QString& szMaximo)
{
    const ZCNumeroTexto minimo = ZCNumeroTexto::DeTexto(szMinimo);
    const ZCNumeroTexto maximo = ZCNumeroTexto::DeTexto(szMaximo);
    if (minimo.EsNulo() || maximo.EsNulo() || maximo < minimo)
        return;
    m_minimo = minimo;
    m_maximo = maximo;
    PonValor(Acotado(m_valor), true);
    updateGeometry();
}

void ZNumberSpinBox::setSingleStep(double dPaso) { m_paso = ZCNumeroTexto::DeDouble(qMax(0.0, dPaso)); }

void ZNumberSpinBox::setDecimals(int nDecimales)
{
    m_nDecimales = qBound(0, nDecimales, 99);
    Muestra();
    updateGeometry();
}

void ZNumberSpinBox::setPrefix(const QString& szPrefijo)
{
    m_szPrefijo = szPrefijo;
    Muestra();
    updateGeometry();
}

void ZNumberSpinBox::setSuffix(const QString& szSufijo)
{
    m_szSufijo = szSufijo;
    Muestra();
    updateGeometry();
}

void ZNumberSpinBox::SetFormatoNumerico(int nFormato)
{
    m_nFormato = nFormato;
    Muestra();
    updateGeometry();
}

QString ZNumberSpinBox::cleanText() const { return SinAdornos(text()).trimmed(); }

void ZNumberSpinBox::setValue(double dValor)
{
    if (qIsFinite(dValor))
        PonValor(Acotado(ZCNumeroTexto::DeDouble(dValor).Redondeado(m_nDecimales)), true);
}

void ZNumberSpinBox::setValueText(const QString& szValor)
{
    const ZCNumeroTexto valor = ZCNumeroTexto::DeTexto(szValor);
    if (szValor.isEmpty() || !valor.EsNulo())
        PonValor(Acotado(valor), true);
}

void ZNumberSpinBox::clear() { PonValor(ZCNumeroTexto(), true); }

ZCNumeroTexto ZNumberSpinBox::Acotado(const ZCNumeroTexto& valor) const
{
    if (valor.EsNulo())
        return valor;
    return valor < m_minimo ? m_minimo : m_maximo < valor ? m_maximo : valor;
}

void ZNumberSpinBox::PonValor(const ZCNumeroTexto& valor, bool bMuestra)
{
    const bool bCambia = valor != m_valor;
    m_valor = valor;
    if (bMuestra)
        Muestra();
    if (bCambia) {
        emit valueTextChanged(valueText());
        emit valueChanged(value());
    }
    update();
}

void ZNumberSpinBox::OnTextEdited(const QString& szTexto)
{
    m_bTecleado = true;
    QString szCopia = szTexto;
    int nPos = 0;
    if (keyboardTracking() && validate(szCopia, nPos) == QValidator::Acceptable)
        PonValor(ZCNumeroTexto::DeTexto(TextoPlano(szTexto)), false);
}

void ZNumberSpinBox::Interpreta()
{
    if (!m_bTecleado)
        return;
    const QString szPlano = TextoPlano(text());
    const ZCNumeroTexto valor = ZCNumeroTexto::DeTexto(szPlano);
    PonValor(szPlano.isEmpty() || !valor.EsNulo() ? Acotado(valor) : m_valor, true);
}

void ZNumberSpinBox::Muestra()
{
    m_bTecleado = false;
    const QString szTexto = Formatea(m_valor, hasFocus() && !isReadOnly());
    if (szTexto != text()) {
        const QSignalBlocker bloqueo(lineEdit());
        lineEdit()->setText(szTexto);
    }
    update();
}

QString ZNumberSpinBox::Formatea(const ZCNumeroTexto& valor, bool bEditando) const
{
    if (valor.EsNulo())
        return QString();
    const QLocale local = locale();
    QString szNumero = valor.GetTexto(m_nDecimales);
    if (m_nFormato != FormatoNinguno && !bEditando) {
        const int nPunto = szNumero.indexOf(QLatin1Char('.'));
        const int nInicio = szNumero.startsWith(QLatin1Char('-')) ? 1 : 0;
        for (int i = (nPunto < 0 ? szNumero.size() : nPunto) - 3; i > nInicio; i -= 3)
            szNumero.insert(i, QLatin1Char('G'));
    }
    szNumero.replace(QLatin1Char('.'), local.decimalPoint()).replace(QLatin1Char('G'), local.groupSeparator());
    if (m_nFormato == FormatoMoneda && !bEditando) {
        // The place of the sign of the currency is taken from an amount that Qt writes.
        QString szMoneda = local.toCurrencyString(1);
        int nInicio = 0;
        int nFin = szMoneda.size();
        while (nInicio < nFin && !szMoneda.at(nInicio).isDigit())
            ++nInicio;
        while (nFin > nInicio && !szMoneda.at(nFin - 1).isDigit())
            --nFin;
        szNumero = szMoneda.replace(nInicio, nFin - nInicio, szNumero);
    }
    return m_szPrefijo + szNumero + m_szSufijo;
}

QString ZNumberSpinBox::SinAdornos(const QString& szTexto) const
{
    QString sz = szTexto;
    if (!m_szPrefijo.isEmpty() && sz.startsWith(m_szPrefijo))
        sz.remove(0, m_szPrefijo.size());
    if (!m_szSufijo.isEmpty() && sz.endsWith(m_szSufijo))
        sz.chop(m_szSufijo.size());
    return sz;
}

QString ZNumberSpinBox::TextoPlano(const QString& szTexto) const
{
    QString sz = SinAdornos(szTexto);
    sz.remove(locale().groupSeparator()).remove(locale().currencySymbol());
    sz.replace(locale().decimalPoint(), QLatin1Char('.'));
    QString szPlano;
    for (const QChar c : qAsConst(sz)) {
        if (!c.isSpace())
            szPlano += c;
    }
    return szPlano;
}

QValidator::State ZNumberSpinBox::validate(QString& szTexto, int&) const
{
    const QString szPlano = TextoPlano(szTexto);
    if (szPlano.isEmpty())
        return QValidator::Acceptable;
    const ZCNumeroTexto cero = ZCNumeroTexto::DeDouble(0);
    if (szPlano.startsWith(QLatin1Char('-')) && !(m_minimo < cero))
        return QValidator::Invalid;
    if (szPlano == QLatin1String("-") || szPlano == QLatin1String("+") || szPlano == QLatin1String(".") ||
        szPlano == QLatin1String("-."))
        return QValidator::Intermediate;

    const ZCNumeroTexto valor = ZCNumeroTexto::DeTexto(szPlano);
    const int nPunto = szPlano.indexOf(QLatin1Char('.'));
    if (valor.EsNulo() || (nPunto >= 0 && (m_nDecimales == 0 || szPlano.size() - nPunto - 1 > m_nDecimales)))
        return QValidator::Invalid;
    // More digits only lead further away from zero.
    if ((m_maximo < valor && !(valor < cero)) || (valor < m_minimo && valor < cero))
        return QValidator::Invalid;
    return valor < m_minimo || m_maximo < valor ? QValidator::Intermediate : QValidator::Acceptable;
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

void ZNumberSpinBox::stepBy(int nPasos)
{
    Interpreta();
    ZCNumeroTexto valor = m_valor.EsNulo() ? Acotado(ZCNumeroTexto::DeDouble(0)) : m_valor;
    for (int i = 0; i < qAbs(nPasos); ++i)
        valor = valor + (nPasos > 0 ? m_paso : -m_paso);
    if (wrapping())
        valor = m_maximo < valor ? m_minimo : valor < m_minimo ? m_maximo : valor;
    PonValor(Acotado(valor), true);
    selectAll();
}

void ZNumberSpinBox::keyPressEvent(QKeyEvent* pEvent)
{
    const QString szTecla = pEvent->text();
    if (pEvent->key() == Qt::Key_Return || pEvent->key() == Qt::Key_Enter) {
        Interpreta();
    } else if (!isReadOnly() && (szTecla == QLatin1String(".") || szTecla == QLatin1String(","))) {
        // Either key writes the decimal point of the language: keypads know only one.
        QKeyEvent punto(pEvent->type(), pEvent->key(), pEvent->modifiers(), locale().decimalPoint());
        QAbstractSpinBox::keyPressEvent(&punto);
        return;
    }
    QAbstractSpinBox::keyPressEvent(pEvent);
}

void ZNumberSpinBox::focusInEvent(QFocusEvent* pEvent)
{
    if (!m_bTecleado)
        Muestra();
    QAbstractSpinBox::focusInEvent(pEvent);
    // As in a cell that opens: what is typed replaces what is there.
    if (pEvent->reason() == Qt::OtherFocusReason)
        selectAll();
}

void ZNumberSpinBox::focusOutEvent(QFocusEvent* pEvent)
{
    Interpreta();
    QAbstractSpinBox::focusOutEvent(pEvent);
    if (!hasFocus())
        Muestra();
}

void ZNumberSpinBox::wheelEvent(QWheelEvent* pEvent)
{
    // Scrolling a form must not change the numbers that pass below the mouse.
    if (hasFocus())
        QAbstractSpinBox::wheelEvent(pEvent);
    else
        pEvent->ignore();
}

void ZNumberSpinBox::changeEvent(QEvent* pEvent)
{
    QAbstractSpinBox::changeEvent(pEvent);
    if (pEvent->type() == QEvent::LocaleChange || pEvent->type() == QEvent::ReadOnlyChange)
        Muestra();
}

QSize ZNumberSpinBox::sizeHint() const
{
    ensurePolished();
    const auto ancho = [this](const ZCNumeroTexto& valor) {
        return fontMetrics().horizontalAdvance(
            Formatea(valor, false).left(18 + m_szPrefijo.size() + m_szSufijo.size()));
    };
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    const QSize contenido(qMax(ancho(m_minimo), ancho(m_maximo)) + fontMetrics().averageCharWidth(),
                          lineEdit()->sizeHint().height());
    return style()->sizeFromContents(QStyle::CT_SpinBox, &opcion, contenido, this);
}

QSize ZNumberSpinBox::minimumSizeHint() const
{
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    return style()->sizeFromContents(QStyle::CT_SpinBox, &opcion,
                                     QSize(fontMetrics().averageCharWidth() * 5, lineEdit()->sizeHint().height()),
                                     this);
}
