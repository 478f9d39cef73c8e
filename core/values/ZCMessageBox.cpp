/*
 * Shows message boxes that may end by themselves and reports the button that closed them. The
 * static functions for each kind of message differ in the icon and meet in MessageBoxModal, which
 * runs the box or, where no window can be shown, passes the text on. SetTimer starts a one-second
 * timer whose ticks reach onTimerEvent, and that ends the box at zero. The title is composed from
 * m_timer, m_segundos and m_szTitulo, so SetCustomTitle has to follow a change to them.
 */
#include "core/values/ZCMessageBox.h"

#include "core/values/ZCGestorMensajes.h"

#include <QApplication>
#include <QPointer>
#include <QPushButton>
#include <QThread>
#include <QTimer>

ZCMessageBox::ZCMessageBox(QWidget* parent, unsigned int segundos) : QMessageBox(parent) { SetTimer(segundos); }

// m_szTitulo takes the title as well, because SetTimer rewrites the window title from that field
// and would otherwise blank it.
ZCMessageBox::ZCMessageBox(QMessageBox::Icon icono, const QString& titulo, const QString& texto,
                           QMessageBox::StandardButtons botones, QWidget* parent, unsigned int segundos,
                           Qt::WindowFlags flags)
    : QMessageBox(icono, titulo, texto, botones, parent, flags), m_szTitulo(titulo)
{
    SetTimer(segundos);
}

void ZCMessageBox::SetTimer(unsigned int segundos)
{
    // The old timer goes first, so that two of them never count the same seconds down. This also
    // restores the plain title, which is all that 0 seconds need.
    ClearTimer();
    m_segundos = segundos;
    if (segundos == 0)
        return;
    m_timer = new QTimer(this);
    connect(m_timer, &QTimer::timeout, this, &ZCMessageBox::onTimerEvent);
    m_timer->start(1000);
    // Shows the full count at once instead of after the first tick. It needs m_timer to be set,
    // since the title goes by that pointer.
    SetCustomTitle();
}

void ZCMessageBox::ClearTimer()
{
    if (m_timer) {
        m_timer->stop();
        m_timer->deleteLater(); // this may run inside its own signal
        m_timer = nullptr;
    }
    SetCustomTitle();
}

void ZCMessageBox::SetCustomTitle()
{
    // The base class is named on purpose: the function of this class would store the title with
    // the count in m_szTitulo and call this one again without end. "Aviso" with 5 seconds left
    // becomes "Aviso ( Tiempo restante: 5 ) ".
    QMessageBox::setWindowTitle(m_timer ? m_szTitulo + tr(" ( Tiempo restante: %1 ) ").arg(m_segundos) : m_szTitulo);
}

// Hides the function of the base class, which is not virtual. A title set through a QWidget
// pointer does not reach m_szTitulo, and the next tick overwrites it.
void ZCMessageBox::setWindowTitle(const QString& titulo)
{
    m_szTitulo = titulo;
    SetCustomTitle();
}

void ZCMessageBox::onTimerEvent()
{
    // The count is unsigned and this slot is public, so a call at 0 must not wrap around. From 3
    // the ticks leave 2, 1 and 0, and the third one closes the box.
    if (m_segundos > 0)
        --m_segundos;
    SetCustomTitle();
    if (m_segundos > 0)
        return;
    // Stopped before the click, which may run other code and with it an event loop that would
    // deliver further ticks.
    if (m_timer)
        m_timer->stop();
    // click() takes the same way as a user's press, so clickedButton() names this button
    // afterwards.
    if (QPushButton* boton = defaultButton())
        boton->click();
    else
        accept();
}

QMessageBox::StandardButton ZCMessageBox::information(QWidget* parent, const QString& titulo, const QString& texto,
                                                      unsigned int segundos, QMessageBox::StandardButtons botones,
                                                      QMessageBox::StandardButton botonDefecto)
{
    return MessageBoxModal(QMessageBox::Information, parent, titulo, texto, botones, botonDefecto, segundos);
}

QMessageBox::StandardButton ZCMessageBox::warning(QWidget* parent, const QString& titulo, const QString& texto,
                                                  unsigned int segundos, QMessageBox::StandardButtons botones,
                                                  QMessageBox::StandardButton botonDefecto)
{
    return MessageBoxModal(QMessageBox::Warning, parent, titulo, texto, botones, botonDefecto, segundos);
}

QMessageBox::StandardButton ZCMessageBox::critical(QWidget* parent, const QString& titulo, const QString& texto,
                                                   unsigned int segundos, QMessageBox::StandardButtons botones,
                                                   QMessageBox::StandardButton botonDefecto)
{
    return MessageBoxModal(QMessageBox::Critical, parent, titulo, texto, botones, botonDefecto, segundos);
}

QMessageBox::StandardButton ZCMessageBox::question(QWidget* parent, const QString& titulo, const QString& texto,
                                                   unsigned int segundos, QMessageBox::StandardButtons botones,
                                                   QMessageBox::StandardButton botonDefecto)
{
    return MessageBoxModal(QMessageBox::Question, parent, titulo, texto, botones, botonDefecto, segundos);
}

QMessageBox::StandardButton ZCMessageBox::MessageBoxModal(QMessageBox::Icon icono, QWidget* parent,
                                                          const QString& titulo, const QString& texto,
                                                          QMessageBox::StandardButtons botones,
                                                          QMessageBox::StandardButton botonDefecto,
                                                          unsigned int segundos)
{
    // Widgets need a QApplication and its thread. The cast comes first, so qApp is not used when
    // there is no application object at all.
    if (!qobject_cast<QApplication*>(QCoreApplication::instance()) || QThread::currentThread() != qApp->thread()) {
        const auto tipo = icono == QMessageBox::Warning    ? ZCGestorMensajes::Aviso
                          : icono == QMessageBox::Critical ? ZCGestorMensajes::Critico
                                                           : ZCGestorMensajes::Informacion;
        GetGestorMensajes()->MensajeBox(texto, titulo, tipo, segundos);
        return QMessageBox::Cancel;
    }
    // The parent may take the box with it while it is open.
    const QPointer<ZCMessageBox> caja = new ZCMessageBox(icono, titulo, texto, botones, parent, segundos);
    // The constructor has already started the countdown, but ticks arrive only once exec() runs
    // the event loop, so the default button is set in time.
    caja->setDefaultButton(botonDefecto);
    const int resultado = caja->exec();
    // Null means that the box was destroyed during exec(); asking it for its button or deleting it
    // would then touch freed memory.
    if (!caja)
        return QMessageBox::Cancel;
    const auto boton = resultado == -1 ? QMessageBox::Cancel : caja->standardButton(caja->clickedButton());
    delete caja;
    return boton;
}
