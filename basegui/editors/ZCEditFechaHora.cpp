#include "basegui/editors/ZCEditFechaHora.h"

#include "basegui/display/ZCCalendar.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"

#include <QKeyEvent>
#include <QLineEdit>
#include <QPushButton>
#include <QStyleOptionSpinBox>
#include <QToolButton>
#include <QVBoxLayout>

ZCEditFechaHora::ZCEditFechaHora(int nPartes, QWidget* pParent) : QAbstractSpinBox(pParent), m_nPartes(nPartes)
{
    setFocusPolicy(Qt::StrongFocus);
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    connect(lineEdit(), &QLineEdit::textEdited, this, [this] { m_bTecleado = true; });
    setDisplayFormat(QString());
}

QString ZCEditFechaHora::FormatoPorDefecto() const
{
    QString szFecha = locale().dateFormat(QLocale::ShortFormat);
    if (!szFecha.contains(QLatin1String("yyyy")))
        szFecha.replace(QLatin1String("yy"), QLatin1String("yyyy"));
    // Two digits for day and month keep columns of dates in line.
    if (!szFecha.contains(QLatin1String("dd")))
        szFecha.replace(QLatin1Char('d'), QLatin1String("dd"));
    if (!szFecha.contains(QLatin1String("MM")))
        szFecha.replace(QLatin1Char('M'), QLatin1String("MM"));
    const QString szHora = locale().timeFormat(QLocale::ShortFormat);
    return m_nPartes == Fecha ? szFecha : m_nPartes == Hora ? szHora : szFecha + QLatin1Char(' ') + szHora;
}

void ZCEditFechaHora::setDisplayFormat(const QString& szFormato)
{
    m_bFormatoPropio = !szFormato.isEmpty();
    m_formato = ZCFormatoFecha(m_bFormatoPropio ? szFormato : FormatoPorDefecto(), locale());
    Muestra();
    updateGeometry();
}

QDateTime ZCEditFechaHora::Lee(const QString& szTexto) const
{
    const QDateTime valor = m_formato.Lee(szTexto, QDate::currentDate());
    if (!valor.isValid() || !(m_nPartes & Fecha))
        return valor;
    const bool bFuera =
        (m_minimo.isValid() && valor.date() < m_minimo) || (m_maximo.isValid() && m_maximo < valor.date());
    return bFuera ? QDateTime() : valor;
}

QDateTime ZCEditFechaHora::ValorActual() const
{
    if (!m_bTecleado)
        return m_valor;
    const QString szTexto = text().trimmed();
    const QDateTime valor = Lee(szTexto);
    return valor.isValid() || szTexto.isEmpty() ? valor : m_valor;
}

QDateTime ZCEditFechaHora::dateTime() const
{
    const QDateTime valor = ValorActual();
    return valor.isValid() ? QDateTime(valor.date(), valor.time()) : QDateTime();
}

QDate ZCEditFechaHora::date() const { return ValorActual().date(); }
QTime ZCEditFechaHora::time() const { return ValorActual().isValid() ? ValorActual().time() : QTime(); }

void ZCEditFechaHora::setDateTime(const QDateTime& valor)
{
    PonValor(valor.isValid() ? ZCFormatoFecha::Valor(valor.date(), valor.time()) : QDateTime());
}

void ZCEditFechaHora::setDate(const QDate& fecha)
{
    PonValor(fecha.isValid() ? ZCFormatoFecha::Valor(fecha, m_valor.isValid() ? m_valor.time() : QTime(0, 0))
                             : QDateTime());
}

void ZCEditFechaHora::setTime(const QTime& hora)
{
    PonValor(hora.isValid() ? ZCFormatoFecha::Valor(m_valor.isValid() ? m_valor.date() : QDate::currentDate(), hora)
                            : QDateTime());
}

void ZCEditFechaHora::clear() { PonValor(QDateTime()); }

void ZCEditFechaHora::setMinimumDate(const QDate& fecha) { m_minimo = fecha; }
void ZCEditFechaHora::setMaximumDate(const QDate& fecha) { m_maximo = fecha; }

void ZCEditFechaHora::PonValor(const QDateTime& valor)
{
    const QDateTime anterior = m_valor;
    m_valor = valor.isValid() ? valor : QDateTime();
    Muestra();
    if (m_valor == anterior)
        return;
    emit dateTimeChanged(dateTime());
    if (m_valor.date() != anterior.date())
        emit dateChanged(m_valor.date());
    if (m_valor.isValid() != anterior.isValid() || m_valor.time() != anterior.time())
        emit timeChanged(m_valor.isValid() ? m_valor.time() : QTime());
}

void ZCEditFechaHora::Interpreta()
{
    // What cannot be read stays, for who typed it to correct.
    if (m_bTecleado && hasAcceptableInput())
        PonValor(ValorActual());
}

void ZCEditFechaHora::Muestra()
{
    m_bTecleado = false;
    const QString szTexto = m_valor.isValid() ? m_formato.Escribe(m_valor) : QString();
    if (szTexto != text()) {
        const QSignalBlocker bloqueo(lineEdit());
        lineEdit()->setText(szTexto);
        lineEdit()->setCursorPosition(0);
    }
    update();
}

QValidator::State ZCEditFechaHora::validate(QString& szTexto, int&) const
{
    return szTexto.trimmed().isEmpty() || Lee(szTexto).isValid() ? QValidator::Acceptable : QValidator::Intermediate;
}

QAbstractSpinBox::StepEnabled ZCEditFechaHora::stepEnabled() const
{
    return isReadOnly() ? StepEnabled(StepNone) : StepEnabled(StepUpEnabled | StepDownEnabled);
}

void ZCEditFechaHora::stepBy(int nPasos)
{
    const int nCursor = lineEdit()->hasSelectedText() ? lineEdit()->selectionStart() : lineEdit()->cursorPosition();
    const bool bTodo = lineEdit()->selectedText() == text();
    Interpreta();
    if (!m_valor.isValid()) {
        const QDateTime ahora = QDateTime::currentDateTime();
        PonValor(ZCFormatoFecha::Valor(
            ahora.date(), m_nPartes == Fecha ? QTime(0, 0) : QTime(ahora.time().hour(), ahora.time().minute())));
        selectAll();
        return;
    }

    QVector<ZCFormatoFecha::Seccion> aSecciones;
    m_formato.Escribe(m_valor, &aSecciones);
    if (aSecciones.isEmpty())
        return;
    int nSeccion = 0;
    for (int i = 0; i < aSecciones.size(); ++i) {
        const QChar tipo = aSecciones.at(i).tipo;
        // While nobody has gone to a part the day changes, or the hour when there is no date.
        if (bTodo || nCursor == 0 ? tipo == QLatin1Char(m_nPartes & Fecha ? 'd' : 'h')
                                  : aSecciones.at(i).nInicio <= nCursor)
            nSeccion = i;
    }

    QDateTime valor = ZCFormatoFecha::Avanza(m_valor, aSecciones.at(nSeccion).tipo, nPasos);
    if (m_minimo.isValid() && valor.date() < m_minimo)
        valor.setDate(m_minimo);
    if (m_maximo.isValid() && m_maximo < valor.date())
        valor.setDate(m_maximo);
    PonValor(valor);
    m_formato.Escribe(m_valor, &aSecciones);
    if (bTodo)
        selectAll();
    else
        lineEdit()->setSelection(aSecciones.at(nSeccion).nInicio, aSecciones.at(nSeccion).nLargo);
}

bool ZCEditFechaHora::event(QEvent* pEvent)
{
    // The keys that open the calendar are the editor's, whatever else they mean in the window.
    if (pEvent->type() == QEvent::ShortcutOverride && m_pBotonCalendario) {
        const auto* pKey = static_cast<QKeyEvent*>(pEvent);
        if (pKey->key() == Qt::Key_F4 || (pKey->key() == Qt::Key_Down && pKey->modifiers() == Qt::AltModifier))
            pEvent->accept();
    }
    return QAbstractSpinBox::event(pEvent);
}

void ZCEditFechaHora::keyPressEvent(QKeyEvent* pEvent)
{
    const bool bAltAbajo = pEvent->key() == Qt::Key_Down && pEvent->modifiers() == Qt::AltModifier;
    if (m_pBotonCalendario && (bAltAbajo || (pEvent->key() == Qt::Key_F4 && pEvent->modifiers() == Qt::NoModifier))) {
        muestraCalendario();
        pEvent->accept();
        return;
    }
    if (pEvent->key() == Qt::Key_Return || pEvent->key() == Qt::Key_Enter)
        Interpreta();
    QAbstractSpinBox::keyPressEvent(pEvent);
}

void ZCEditFechaHora::focusInEvent(QFocusEvent* pEvent)
{
    QAbstractSpinBox::focusInEvent(pEvent);
    // As in a cell that opens: what is typed replaces what is there.
    if (pEvent->reason() == Qt::OtherFocusReason)
        selectAll();
}

void ZCEditFechaHora::focusOutEvent(QFocusEvent* pEvent)
{
    if (pEvent->reason() != Qt::PopupFocusReason)
        Interpreta();
    QAbstractSpinBox::focusOutEvent(pEvent);
}

void ZCEditFechaHora::wheelEvent(QWheelEvent* pEvent)
{
    if (hasFocus())
        QAbstractSpinBox::wheelEvent(pEvent);
    else
        pEvent->ignore();
}

void ZCEditFechaHora::setCalendarPopup(bool bCalendario)
{
    if (bCalendario == calendarPopup() || !(m_nPartes & Fecha))
        return;
    if (bCalendario) {
        m_pBotonCalendario = new QToolButton(this);
        m_pBotonCalendario->setAutoRaise(true);
        m_pBotonCalendario->setFocusPolicy(Qt::NoFocus);
        m_pBotonCalendario->setCursor(Qt::ArrowCursor);
        m_pBotonCalendario->setIcon(ZCIconos::Get(ZCIconos::Calendario));
        m_pBotonCalendario->setToolTip(tr("Elegir en el calendario (F4)"));
        m_pBotonCalendario->setEnabled(!isReadOnly());
        connect(m_pBotonCalendario, &QToolButton::clicked, this, &ZCEditFechaHora::muestraCalendario);
        m_pBotonCalendario->show();
    } else {
        delete m_pBotonCalendario;
        m_pBotonCalendario = nullptr;
    }
    setButtonSymbols(bCalendario ? NoButtons : UpDownArrows);
    ColocaBoton();
    updateGeometry();
}

void ZCEditFechaHora::ColocaBoton()
{
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    QRect campo = style()->subControlRect(QStyle::CC_SpinBox, &opcion, QStyle::SC_SpinBoxEditField, this);
    if (m_pBotonCalendario) {
        const int nLado = qMin(campo.height(), fontMetrics().height() + 6);
        QRect boton(0, 0, nLado, nLado);
        boton.moveCenter(
            QPoint(isRightToLeft() ? campo.left() + nLado / 2 : campo.right() - nLado / 2, campo.center().y()));
        m_pBotonCalendario->setGeometry(boton);
        const int nIcono = qMin(nLado - 2, style()->pixelMetric(QStyle::PM_SmallIconSize));
        m_pBotonCalendario->setIconSize(QSize(nIcono, nIcono));
        if (isRightToLeft())
            campo.setLeft(boton.right() + 1);
        else
            campo.setRight(boton.left() - 1);
    }
    lineEdit()->setGeometry(campo);
}

void ZCEditFechaHora::resizeEvent(QResizeEvent* pEvent)
{
    QAbstractSpinBox::resizeEvent(pEvent);
    ColocaBoton();
}

void ZCEditFechaHora::showEvent(QShowEvent* pEvent)
{
    QAbstractSpinBox::showEvent(pEvent);
    ColocaBoton();
}

void ZCEditFechaHora::changeEvent(QEvent* pEvent)
{
    QAbstractSpinBox::changeEvent(pEvent);
    switch (pEvent->type()) {
    case QEvent::LocaleChange: setDisplayFormat(m_bFormatoPropio ? displayFormat() : QString()); break;
    case QEvent::ReadOnlyChange:
        if (m_pBotonCalendario)
            m_pBotonCalendario->setEnabled(!isReadOnly());
        break;
    case QEvent::StyleChange:
    case QEvent::FontChange: ColocaBoton(); break;
    default: break;
    }
}

void ZCEditFechaHora::muestraCalendario()
{
    if (isReadOnly() || !(m_nPartes & Fecha))
        return;
    Interpreta();
    if (!m_pPopup) {
        m_pPopup = new ZCEditorPopup(this);
        m_pPopup->SetVerBotones(false);
        auto* pContenido = new QWidget;
        auto* pLayout = new QVBoxLayout(pContenido);
        pLayout->setContentsMargins(6, 6, 6, 6);
        auto* pCalendario = new ZCCalendar(pContenido, QDate(), false);
        pCalendario->setFrameShape(QFrame::NoFrame);
        auto* pSinFecha = new QPushButton(tr("&Sin fecha"));
        pSinFecha->setAutoDefault(false);
        pLayout->addWidget(pCalendario);
        pLayout->addWidget(pSinFecha, 0, Qt::AlignRight);
        m_pPopup->setEditor(pContenido);
        pContenido->setFocusProxy(pCalendario);
        connect(pCalendario, &ZCCalendar::fechaSelected, this, [this](const QDate& fecha) {
            setDate(fecha);
            m_pPopup->onClickAceptar();
        });
        connect(pSinFecha, &QPushButton::clicked, this, [this] {
            clear();
            m_pPopup->onClickAceptar();
        });
    }
    auto* pCalendario = m_pPopup->findChild<ZCCalendar*>();
    pCalendario->setRango(m_minimo, m_maximo);
    pCalendario->setFecha(m_valor.date());
    m_pPopup->show();
}

QSize ZCEditFechaHora::sizeHint() const
{
    ensurePolished();
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    // September has the longest name in many languages, and 28 and 20:58 are as wide as numbers get.
    const QString szTexto = m_formato.Escribe(QDateTime(QDate(2028, 9, 28), QTime(20, 58, 58)));
    int nAncho = fontMetrics().horizontalAdvance(szTexto) + 2 * fontMetrics().averageCharWidth();
    if (m_pBotonCalendario)
        nAncho += fontMetrics().height() + 6;
    return style()->sizeFromContents(QStyle::CT_SpinBox, &opcion, QSize(nAncho, lineEdit()->sizeHint().height()), this);
}

QSize ZCEditFechaHora::minimumSizeHint() const
{
    return QSize(fontMetrics().averageCharWidth() * 8, sizeHint().height());
}
