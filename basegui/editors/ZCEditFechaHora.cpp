/*
 * Holds a date, a time or both behind a typed field that may be empty. While m_tecleando is set,
 * ValorActual reads the text afresh; Interpreta then makes it the value through PonValor, which
 * rewrites the text and emits signals for what has changed. The setters, the arrow keys and the
 * calendar end in PonValor too. The calendar's button exists only while it is asked for, and its
 * pop-up is built when first opened.
 */
#include "basegui/editors/ZCEditFechaHora.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/display/ZCCalendar.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"

#include <QKeyEvent>
#include <QLineEdit>
#include <QPushButton>
#include <QStyleOptionSpinBox>
#include <QToolButton>
#include <QVBoxLayout>

#include <utility>

ZCEditFechaHora::ZCEditFechaHora(int partes, QWidget* parent) : ZCCampoTecleado(parent), m_partes(partes)
{
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    setDisplayFormat(QString());
}

void ZCEditFechaHora::setDisplayFormat(const QString& formato)
{
    // Kept for a later change of language: a format of one's own stays, the other is made anew
    // from the locale.
    m_formatoPropio = !formato.isEmpty();
    m_formato = ZCFormatoFecha(
        m_formatoPropio ? formato : ZCFormatoFecha::DeLocale(m_partes & Fecha, m_partes & Hora, locale()), locale());
    Muestra();
    updateGeometry();
}

QDateTime ZCEditFechaHora::Lee(const QString& texto, const QDate& hoy) const
{
    // The present value fills what the text leaves out: a date alone keeps the time, a time alone
    // keeps the date.
    const QDateTime valor = m_formato.Lee(texto, hoy, m_valor);
    if (!valor.isValid() || !(m_partes & Fecha))
        return valor;
    // Both limits are themselves allowed, and a null one limits nothing. A date outside them
    // counts as unreadable.
    const bool fuera =
        (m_minimo.isValid() && valor.date() < m_minimo) || (m_maximo.isValid() && m_maximo < valor.date());
    return fuera ? QDateTime() : valor;
}

QDateTime ZCEditFechaHora::ValorActual() const
{
    if (!m_tecleando)
        return m_valor;
    const QString texto = text().trimmed();
    const QDateTime valor = Lee(texto);
    // An empty text is an answer and gives null; one that cannot be read leaves the former value.
    return valor.isValid() || texto.isEmpty() ? valor : m_valor;
}

QDateTime ZCEditFechaHora::dateTime() const
{
    const QDateTime valor = ValorActual();
    return valor.isValid() ? ZCFormatoFecha::DeReloj(valor.date(), valor.time()) : QDateTime();
}

QDate ZCEditFechaHora::date() const { return ValorActual().date(); }
QTime ZCEditFechaHora::time() const { return ValorActual().isValid() ? ValorActual().time() : QTime(); }

void ZCEditFechaHora::setDateTime(const QDateTime& valor)
{
    PonValor(valor.isValid() ? ZCFormatoFecha::Valor(valor.date(), valor.time()) : QDateTime());
}

void ZCEditFechaHora::setDate(const QDate& fecha)
{
    // An empty editor has no time to keep, so the date starts at midnight.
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
    // A slot of the first signal may delete this editor; the later ones are then left out.
    const QPointer<QWidget> vive(this);
    const QDateTime anterior = m_valor;
    // Whatever is invalid becomes the same null value, so that two empty states compare as equal
    // below.
    m_valor = valor.isValid() ? valor : QDateTime();
    // Comes before the comparison, because "3/4" has to be written out in full even when the value
    // stays the same. It also ends the typing, so the slots get m_valor and not a text.
    Muestra();
    if (m_valor == anterior)
        return;
    emit dateTimeChanged(dateTime());
    if (vive && m_valor.date() != anterior.date())
        emit dateChanged(m_valor.date());
    // Validity counts as well, so that going from empty to midnight is a change of the time.
    if (vive && (m_valor.isValid() != anterior.isValid() || m_valor.time() != anterior.time()))
        emit timeChanged(m_valor.isValid() ? m_valor.time() : QTime());
}

// Does nothing when nothing was typed, so whatever relies on m_valor can call it first, as stepBy
// and muestraCalendario do.
void ZCEditFechaHora::Interpreta()
{
    // What cannot be read stays, for who typed it to correct.
    if (!m_tecleando || !hasAcceptableInput())
        return;
    // Has to come before PonValor, which ends the typing and replaces the text that FechaDudosa
    // reads.
    m_dudosa = FechaDudosa();
    PonValor(ValorActual());
}

void ZCEditFechaHora::Muestra()
{
    const bool escrita = std::exchange(m_tecleando, false);
    const QString texto = m_valor.isValid() ? m_formato.Escribe(m_valor) : QString();
    if (texto != text() || escrita) {
        // Writing the value must not be announced by the line as a change of its text.
        const QSignalBlocker bloqueo(lineEdit());
        lineEdit()->setText(texto);
        lineEdit()->setCursorPosition(0);
        if (window()->focusWidget() == this) // people are in no part of it yet
            selectAll();
    }
    update();
}

QValidator::State ZCEditFechaHora::validate(QString& texto, int&) const
{
    // Nothing is ever Invalid, which would refuse the key: half a date has to pass through many
    // unreadable states.
    return texto.trimmed().isEmpty() || Lee(texto).isValid() ? QValidator::Acceptable : QValidator::Intermediate;
}

QString ZCEditFechaHora::GetMotivo() const
{
    if (!m_tecleando || hasAcceptableInput())
        return {};
    // Read once more without the limits: when this succeeds, only they can have refused the text.
    if (m_formato.Lee(text().trimmed(), QDate::currentDate()).isValid())
        return tr("Esa fecha no se admite aquí.");
    // 31 can be no month, so the example shows which of the two comes first.
    const QString ejemplo = m_formato.Escribe(QDateTime(QDate(QDate::currentDate().year(), 12, 31), QTime(18, 30)));
    return (m_partes & Fecha ? tr("No hay tal fecha. Se escriben así: %1") : tr("No hay tal hora. Se escriben así: %1"))
        .arg(ejemplo);
}

QDate ZCEditFechaHora::FechaDudosa() const
{
    const QDate hoy = QDate::currentDate(), fecha = date();
    // The text has been rewritten by now, so the date remembered by Interpreta stands in for it.
    // Another value ends the warning.
    if (!m_tecleando)
        return fecha == m_dudosa ? fecha : QDate();
    // The same text is read as if today were 100 years ago. In 2025 "1/5/40" gives 2040 and, read
    // from 1925, 1940: two digits were typed. Four digits give the same year both times. A former
    // date outside the limits raises no doubt, either.
    const QDate antes = Lee(text().trimmed(), hoy.addYears(-100)).date();
    return hoy.addYears(1) < fecha && antes.isValid() && antes != fecha ? fecha : QDate();
}

QString ZCEditFechaHora::GetAviso() const
{
    // The year of a null date is 0.
    const int ano = FechaDudosa().year();
    if (!ano)
        return {};
    return tr("Es el año %1. Si es %2, escríbalo con cuatro cifras.").arg(ano).arg(ano - 100);
}

QAbstractSpinBox::StepEnabled ZCEditFechaHora::stepEnabled() const
{
    // Both directions stay open at the limits, too, where stepBy holds the date.
    return isReadOnly() ? StepEnabled(StepNone) : StepEnabled(StepUpEnabled | StepDownEnabled);
}

void ZCEditFechaHora::stepBy(int pasos)
{
    // Taken before Interpreta, which may rewrite the text and put the cursor at 0. The start of a
    // selection counts, as the last step has left its part selected with the cursor behind it.
    const int cursor = lineEdit()->hasSelectedText() ? lineEdit()->selectionStart() : lineEdit()->cursorPosition();
    const bool todo = lineEdit()->selectedText() == text();
    Interpreta();
    // The first step in an empty editor only enters the present day or minute, whatever the number
    // of steps.
    if (!m_valor.isValid()) {
        const QDateTime ahora = QDateTime::currentDateTime();
        PonValor(ZCFormatoFecha::Valor(
            ahora.date(), m_partes == Fecha ? QTime(0, 0) : QTime(ahora.time().hour(), ahora.time().minute())));
        selectAll();
        return;
    }

    QVector<ZCFormatoFecha::Seccion> secciones;
    m_formato.Escribe(m_valor, &secciones);
    if (secciones.isEmpty())
        return;
    int seccion = 0;
    // The last part that fits wins. In "24/12/2028" the parts begin at 0, 3 and 6, so a cursor at
    // 4 means the month.
    for (int i = 0; i < secciones.size(); ++i) {
        const QChar tipo = secciones.at(i).tipo;
        // While nobody has gone to a part the day changes, or the hour when there is no date.
        if (todo || cursor == 0 ? tipo == QLatin1Char(m_partes & Fecha ? 'd' : 'h') : secciones.at(i).inicio <= cursor)
            seccion = i;
    }

    QDateTime valor = ZCFormatoFecha::Avanza(m_valor, secciones.at(seccion).tipo, pasos);
    // A step past a limit ends on the limit and keeps the time.
    if (m_minimo.isValid() && valor.date() < m_minimo)
        valor.setDate(m_minimo);
    if (m_maximo.isValid() && m_maximo < valor.date())
        valor.setDate(m_maximo);
    PonValor(valor);
    // Asked again, because names and numbers may have changed their length. The parts come from
    // the format, so the index still fits.
    m_formato.Escribe(m_valor, &secciones);
    if (todo)
        selectAll();
    else
        lineEdit()->setSelection(secciones.at(seccion).inicio, secciones.at(seccion).largo);
}

bool ZCEditFechaHora::event(QEvent* evento)
{
    // The keys that open the calendar are the editor's, whatever else they mean in the window.
    if (evento->type() == QEvent::ShortcutOverride && m_botonCalendario) {
        // Once accepted, the key arrives as an ordinary key press instead of setting off a
        // shortcut, and keyPressEvent opens the calendar.
        const auto* pulsacion = static_cast<QKeyEvent*>(evento);
        if (pulsacion->key() == Qt::Key_F4 ||
            (pulsacion->key() == Qt::Key_Down && pulsacion->modifiers() == Qt::AltModifier))
            evento->accept();
    }
    return ZCCampoTecleado::event(evento);
}

void ZCEditFechaHora::keyPressEvent(QKeyEvent* event)
{
    const bool altAbajo = event->key() == Qt::Key_Down && event->modifiers() == Qt::AltModifier;
    if (m_botonCalendario && (altAbajo || (event->key() == Qt::Key_F4 && event->modifiers() == Qt::NoModifier))) {
        muestraCalendario();
        event->accept();
        return;
    }
    ZCCampoTecleado::keyPressEvent(event);
}

void ZCEditFechaHora::setCalendarPopup(bool calendario)
{
    if (calendario == calendarPopup() || !(m_partes & Fecha))
        return;
    if (calendario) {
        m_botonCalendario = new QToolButton(this);
        m_botonCalendario->setAutoRaise(true);
        // A click on it leaves the keyboard in the field.
        m_botonCalendario->setFocusPolicy(Qt::NoFocus);
        m_botonCalendario->setCursor(Qt::ArrowCursor);
        m_botonCalendario->setIcon(ZCIconos::Get(ZCIconos::Calendario));
        NombraSinTexto(m_botonCalendario, tr("Elegir en el calendario"), QStringLiteral("F4"));
        m_botonCalendario->setEnabled(!isReadOnly());
        connect(m_botonCalendario, &QToolButton::clicked, this, &ZCEditFechaHora::muestraCalendario);
        m_botonCalendario->show();
    } else {
        delete m_botonCalendario;
        m_botonCalendario = nullptr;
    }
    // Comes before ColocaBoton, since the style reckons the room for the text by these symbols.
    // The arrow keys go on stepping without the buttons.
    setButtonSymbols(calendario ? NoButtons : UpDownArrows);
    ColocaBoton();
    updateGeometry();
}

void ZCEditFechaHora::ColocaBoton()
{
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    QRect campo = style()->subControlRect(QStyle::CC_SpinBox, &opcion, QStyle::SC_SpinBoxEditField, this);
    if (m_botonCalendario) {
        // A square at the end of the line, no higher than the field. With a field from 2 to 201,
        // 30 high, and a font 16 high the side is 22: the button covers 180 to 201 and the text
        // ends at 179.
        const int lado = qMin(campo.height(), fontMetrics().height() + 6);
        QRect boton(0, 0, lado, lado);
        boton.moveCenter(
            QPoint(isRightToLeft() ? campo.left() + lado / 2 : campo.right() - lado / 2, campo.center().y()));
        m_botonCalendario->setGeometry(boton);
        const int icono = qMin(lado - 2, style()->pixelMetric(QStyle::PM_SmallIconSize));
        m_botonCalendario->setIconSize(QSize(icono, icono));
        if (isRightToLeft())
            campo.setLeft(boton.right() + 1);
        else
            campo.setRight(boton.left() - 1);
    }
    lineEdit()->setGeometry(campo);
}

void ZCEditFechaHora::resizeEvent(QResizeEvent* event)
{
    // The base class lays the line over the whole field, so it is placed again afterwards, clear
    // of the button.
    QAbstractSpinBox::resizeEvent(event);
    ColocaBoton();
}

void ZCEditFechaHora::showEvent(QShowEvent* event)
{
    QAbstractSpinBox::showEvent(event);
    ColocaBoton();
}

void ZCEditFechaHora::changeEvent(QEvent* event)
{
    QAbstractSpinBox::changeEvent(event);
    switch (event->type()) {
    // One's own format is set once more with the new locale, which supplies the names of months
    // and days.
    case QEvent::LocaleChange: setDisplayFormat(m_formatoPropio ? displayFormat() : QString()); break;
    case QEvent::ReadOnlyChange:
        if (m_botonCalendario)
            m_botonCalendario->setEnabled(!isReadOnly());
        break;
    case QEvent::StyleChange:
    case QEvent::FontChange: ColocaBoton(); break;
    default: break;
    }
}

void ZCEditFechaHora::muestraCalendario()
{
    if (isReadOnly() || !(m_partes & Fecha))
        return;
    // What has been typed counts first, as the calendar opens at m_valor.
    Interpreta();
    if (!m_popup) {
        m_popup = new ZCEditorPopup(this);
        // Without buttons a click outside cancels; only a chosen date or the button for none
        // accepts.
        m_popup->SetVerBotones(false);
        auto* contenido = new QWidget;
        auto* layout = new QVBoxLayout(contenido);
        layout->setContentsMargins(6, 6, 6, 6);
        auto* calendario = new ZCCalendar(contenido, QDate(), false);
        calendario->setFrameShape(QFrame::NoFrame);
        auto* sinFecha = new QPushButton(tr("&Sin fecha"));
        sinFecha->setAutoDefault(false);
        layout->addWidget(calendario);
        layout->addWidget(sinFecha, 0, Qt::AlignRight);
        m_popup->setEditor(contenido);
        // The pop-up gives the focus to its editor, here a mere container, which hands it on.
        contenido->setFocusProxy(calendario);
        connect(calendario, &ZCCalendar::fechaSelected, this, [this](const QDate& fecha) {
            setDate(fecha);
            m_popup->onClickAceptar();
        });
        connect(sinFecha, &QPushButton::clicked, this, [this] {
            clear();
            m_popup->onClickAceptar();
        });
    }
    auto* calendario = m_popup->findChild<ZCCalendar*>();
    // The pop-up is kept between openings, so limits and date are brought up to date each time.
    calendario->setRango(m_minimo, m_maximo);
    calendario->setFecha(m_valor.date());
    m_popup->show();
}

QSize ZCEditFechaHora::sizeHint() const
{
    ensurePolished();
    QStyleOptionSpinBox opcion;
    initStyleOption(&opcion);
    // September has the longest name in many languages, and 28 and 20:58 are as wide as numbers get.
    const QString texto = m_formato.Escribe(QDateTime(QDate(2028, 9, 28), QTime(20, 58, 58)));
    int ancho = fontMetrics().horizontalAdvance(texto) + 2 * fontMetrics().averageCharWidth();
    // The largest side that ColocaBoton gives the button.
    if (m_botonCalendario)
        ancho += fontMetrics().height() + 6;
    return style()->sizeFromContents(QStyle::CT_SpinBox, &opcion, QSize(ancho, lineEdit()->sizeHint().height()), this);
}

QSize ZCEditFechaHora::minimumSizeHint() const
{
    // Layouts may squeeze the width below that of the text, but not the height.
    return QSize(fontMetrics().averageCharWidth() * 8, sizeHint().height());
}
