#include "core/values/ZCMessageBox.h"

#include "core/values/ZCGestorMensajes.h"

#include <QApplication>
#include <QPointer>
#include <QPushButton>
#include <QThread>
#include <QTimer>

ZCMessageBox::ZCMessageBox(QWidget* pParent, unsigned int nSegundos) : QMessageBox(pParent) { SetTimer(nSegundos); }

ZCMessageBox::ZCMessageBox(QMessageBox::Icon nIcono, const QString& szTitulo, const QString& szTexto,
                           QMessageBox::StandardButtons nBotones, QWidget* pParent, unsigned int nSegundos,
                           Qt::WindowFlags nFlags)
    : QMessageBox(nIcono, szTitulo, szTexto, nBotones, pParent, nFlags), m_szTitulo(szTitulo)
{
    SetTimer(nSegundos);
}

void ZCMessageBox::SetTimer(unsigned int nSegundos)
{
    ClearTimer();
    m_nSegundos = nSegundos;
    if (nSegundos == 0)
        return;
    m_pTimer = new QTimer(this);
    connect(m_pTimer, &QTimer::timeout, this, &ZCMessageBox::onTimerEvent);
    m_pTimer->start(1000);
    SetCustomTitle();
}

void ZCMessageBox::ClearTimer()
{
    if (m_pTimer) {
        m_pTimer->stop();
        m_pTimer->deleteLater(); // this may run inside its own signal
        m_pTimer = nullptr;
    }
    SetCustomTitle();
}

void ZCMessageBox::SetCustomTitle()
{
    QMessageBox::setWindowTitle(m_pTimer ? m_szTitulo + tr(" ( Tiempo restante: %1 ) ").arg(m_nSegundos) : m_szTitulo);
}

void ZCMessageBox::setWindowTitle(const QString& szTitulo)
{
    m_szTitulo = szTitulo;
    SetCustomTitle();
}

void ZCMessageBox::onTimerEvent()
{
    if (m_nSegundos > 0)
        --m_nSegundos;
    SetCustomTitle();
    if (m_nSegundos > 0)
        return;
    if (m_pTimer)
        m_pTimer->stop();
    if (QPushButton* pBoton = defaultButton())
        pBoton->click();
    else
        accept();
}

QMessageBox::StandardButton ZCMessageBox::information(QWidget* pParent, const QString& szTitulo, const QString& szTexto,
                                                      unsigned int nSegundos, QMessageBox::StandardButtons nBotones,
                                                      QMessageBox::StandardButton nBotonDefecto)
{
    return MessageBoxModal(QMessageBox::Information, pParent, szTitulo, szTexto, nBotones, nBotonDefecto, nSegundos);
}

QMessageBox::StandardButton ZCMessageBox::warning(QWidget* pParent, const QString& szTitulo, const QString& szTexto,
                                                  unsigned int nSegundos, QMessageBox::StandardButtons nBotones,
                                                  QMessageBox::StandardButton nBotonDefecto)
{
    return MessageBoxModal(QMessageBox::Warning, pParent, szTitulo, szTexto, nBotones, nBotonDefecto, nSegundos);
}

QMessageBox::StandardButton ZCMessageBox::critical(QWidget* pParent, const QString& szTitulo, const QString& szTexto,
                                                   unsigned int nSegundos, QMessageBox::StandardButtons nBotones,
                                                   QMessageBox::StandardButton nBotonDefecto)
{
    return MessageBoxModal(QMessageBox::Critical, pParent, szTitulo, szTexto, nBotones, nBotonDefecto, nSegundos);
}

QMessageBox::StandardButton ZCMessageBox::question(QWidget* pParent, const QString& szTitulo, const QString& szTexto,
                                                   unsigned int nSegundos, QMessageBox::StandardButtons nBotones,
                                                   QMessageBox::StandardButton nBotonDefecto)
{
    return MessageBoxModal(QMessageBox::Question, pParent, szTitulo, szTexto, nBotones, nBotonDefecto, nSegundos);
}

QMessageBox::StandardButton ZCMessageBox::MessageBoxModal(QMessageBox::Icon nIcono, QWidget* pParent,
                                                          const QString& szTitulo, const QString& szTexto,
                                                          QMessageBox::StandardButtons nBotones,
                                                          QMessageBox::StandardButton nBotonDefecto,
                                                          unsigned int nSegundos)
{
    if (!qobject_cast<QApplication*>(QCoreApplication::instance()) || QThread::currentThread() != qApp->thread()) {
        const auto nTipo = nIcono == QMessageBox::Warning    ? ZCGestorMensajes::Aviso
                           : nIcono == QMessageBox::Critical ? ZCGestorMensajes::Critico
                                                             : ZCGestorMensajes::Informacion;
        GetGestorMensajes()->MensajeBox(szTexto, szTitulo, nTipo, nSegundos);
        return QMessageBox::Cancel;
    }
    // The parent may take the box with it while it is open.
    const QPointer<ZCMessageBox> pCaja = new ZCMessageBox(nIcono, szTitulo, szTexto, nBotones, pParent, nSegundos);
    pCaja->setDefaultButton(nBotonDefecto);
    const int nResultado = pCaja->exec();
    if (!pCaja)
        return QMessageBox::Cancel;
    const auto nBoton = nResultado == -1 ? QMessageBox::Cancel : pCaja->standardButton(pCaja->clickedButton());
    delete pCaja;
    return nBoton;
}
