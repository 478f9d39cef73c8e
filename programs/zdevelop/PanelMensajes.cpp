/*
 * Lists messages with their time and puts a warning on a status bar button while the list is out
 * of sight. One connection leads to onMensaje; the other leads to onMensajeDePaso, which shows
 * plain information in the status bar and passes the rest on. The button is made at the first
 * warning and hides after a minute or once the list is shown.
 */
#include "programs/zdevelop/PanelMensajes.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDockWidget>
#include <QMainWindow>
#include <QPushButton>
#include <QStatusBar>
#include <QStyle>
#include <QTextDocument>
#include <QTime>

PanelMensajes::PanelMensajes(QWidget* parent) : QPlainTextEdit(parent)
{
    setReadOnly(true);
    // Beyond this the oldest lines are dropped.
    setMaximumBlockCount(10000);
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(onMensaje(QString, int)));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida2, this, SLOT(onMensajeDePaso(QString, int)));
}

void PanelMensajes::onMensaje(const QString& mensaje, int tipo)
{
    // As it stands: a project may be called "<h1>Ventas</h1>".
    appendPlainText(QTime::currentTime().toString(QStringLiteral("HH:mm:ss  ")) + mensaje);
    // The region is also empty when the panel lies behind another tab.
    if ((tipo == ZCGestorMensajes::Aviso || tipo == ZCGestorMensajes::Critico) && visibleRegion().isEmpty())
        Avisa(mensaje, tipo);
}

void PanelMensajes::Avisa(const QString& mensaje, int tipo)
{
    auto* ventana = qobject_cast<QMainWindow*>(window());
    if (!ventana)
        return;
    if (!m_aviso) {
        m_aviso = new QPushButton;
        m_aviso->setFlat(true);
        // Or all above it would move.
        constexpr int bordes = 5;
        m_aviso->setMaximumHeight(ventana->statusBar()->height() - bordes);
        m_pasado.setSingleShot(true);
        m_pasado.setInterval(60000);
        connect(&m_pasado, &QTimer::timeout, m_aviso, &QWidget::hide);
        ventana->statusBar()->addPermanentWidget(m_aviso);
        connect(m_aviso, &QPushButton::clicked, this, &PanelMensajes::Abre);
    }
    const int ancho = ventana->width() * 2 / 3;
    const QString linea = m_aviso->fontMetrics().elidedText(mensaje.simplified(), Qt::ElideRight, ancho);
    // A single & would mark a shortcut: "A&B" becomes "A&&B". It is doubled after the cut, so the
    // added signs are not measured or split.
    m_aviso->setText(QString(linea).replace(QLatin1Char('&'), QLatin1String("&&")));
    // Escaped first, so tags in the message stay text and only the added breaks count.
    m_aviso->setToolTip(QStringLiteral("<qt>") +
                        mensaje.toHtmlEscaped().replace(QLatin1Char('\n'), QLatin1String("<br>")));
    m_aviso->setIcon(style()->standardIcon(tipo == ZCGestorMensajes::Critico ? QStyle::SP_MessageBoxCritical
                                                                             : QStyle::SP_MessageBoxWarning));
    m_aviso->show();
    // A new warning starts the minute again.
    m_pasado.start();
}

void PanelMensajes::Abre()
{
    // The dock may be several levels up; the nearest one is taken.
    for (QWidget* padre = parentWidget(); padre; padre = padre->parentWidget())
        if (auto* marco = qobject_cast<QDockWidget*>(padre)) {
            marco->show();
            marco->raise();
            break;
        }
}

void PanelMensajes::showEvent(QShowEvent* suceso)
{
    QPlainTextEdit::showEvent(suceso);
    if (m_aviso)
        m_aviso->hide();
}

void PanelMensajes::onMensajeDePaso(const QString& mensaje, int tipo)
{
    // Without a main window the text goes to the list instead of getting lost.
    if (tipo == ZCGestorMensajes::Informacion && GetMainWindow())
        GetMainWindow()->statusBar()->showMessage(mensaje, 10000);
    else
        onMensaje(mensaje, tipo);
}

#include "moc_PanelMensajes.cpp"
