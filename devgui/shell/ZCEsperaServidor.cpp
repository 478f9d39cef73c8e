#include "devgui/shell/ZCEsperaServidor.h"

#include "core/values/Espera.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "devgui/shell/AplicacionEnOrden.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDialogButtonBox>
#include <QLabel>
#include <QProgressBar>
#include <QPushButton>
#include <QThread>
#include <QVBoxLayout>

#include <memory>
#include <utility>

namespace {

constexpr int msPaciencia = 1000, msSinPedir = 10000;
int msSinMostrar = msPaciencia; ///< less once the server has kept silent behind a cancel, too
constexpr QEvent::Type finEspera = QEvent::User;

bool atendiendo = false; ///< events of a wait are being handled
int nivelDeEspera = 0;   ///< the loop in which it began: what opens meanwhile is worked with
bool abandonada = false; ///< one of them gave it up, and what the same event still asks for

} // namespace

void ZCEsperaServidor::Instala() { SetFuncionEspera(&ZCEsperaServidor::Sigue); }

bool ZCEsperaServidor::TieneProgreso(const QWidget* dialogo)
{
    const auto barras = dialogo ? dialogo->findChildren<QProgressBar*>() : QList<QProgressBar*>();
    return std::any_of(barras.begin(), barras.end(), [](const QProgressBar* barra) { return barra->isVisible(); });
}

bool ZCEsperaServidor::EstaEsperando() { return atendiendo; }

/// `nivel`: the loop in which somebody has asked for it. A message that opens during his wait has one of its own.
static void HazDespues(QObject* para, const std::function<void()>& haz, int nivel)
{
    constexpr int msMensaje = 100;
    const auto actual = [] { return QThread::currentThread()->loopLevel(); };
    const auto enEspera = [=] { return atendiendo && qMin(nivel, actual()) <= nivelDeEspera; };
    // Timers come again after the wait.
    const int ms = !enEspera() ? 0 : actual() > nivelDeEspera ? msMensaje : 1;
    QTimer::singleShot(ms, para, [=] { enEspera() ? HazDespues(para, haz, nivel) : haz(); });
}

void ZCEsperaServidor::Despues(QObject* para, const std::function<void()>& haz)
{
    HazDespues(para, haz, QThread::currentThread()->loopLevel());
}

void ZCEsperaServidor::Abandona()
{
    abandonada = atendiendo;
    if (auto* aplicacion = AplicacionEnOrden::Get())
        aplicacion->OlvidaLoTecleado();
}

ZCEsperaServidor::ZCEsperaServidor() : m_texto(new QLabel)
{
    setWindowModality(Qt::ApplicationModal);
    setProperty(propiedadEspera, true);
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    setAttribute(Qt::WA_QuitOnClose, false); // the last window may have waited before it closes
    auto* botones = new QDialogButtonBox;
    botones->addButton(tr("Cancelar"), QDialogButtonBox::RejectRole);
    connect(botones, &QDialogButtonBox::rejected, this, &QDialog::reject);
    connect(this, &QDialog::rejected, &ZCEsperaServidor::Abandona);
    m_fin.setSingleShot(true);
    m_fin.setInterval(300);
    connect(&m_fin, &QTimer::timeout, this, &ZCEsperaServidor::Oculta);
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(24, 20, 24, 16);
    todo->setSpacing(16);
    todo->addWidget(m_texto);
    todo->addWidget(botones);
}

bool ZCEsperaServidor::Sigue(const QString& aQue, int ms)
{
    // One that begins while the events of another are handled is part of it: who gives up gives up both.
    const bool deOtra = atendiendo;
    if (ms == msDeNuevo) {
        abandonada = abandonada && deOtra;
        msSinMostrar = msPaciencia;
        return true;
    }
    if ((ms < msSinMostrar && !deOtra) || !qobject_cast<QApplication*>(QCoreApplication::instance()))
        return true;
    if (abandonada && !deOtra) {
        msSinMostrar = 0;
        return false;
    }
    static std::unique_ptr<ZCEsperaServidor> ventana;
    if (!ventana) {
        ventana.reset(new ZCEsperaServidor);
        qAddPostRoutine([] { ventana.reset(); });
    }
    auto* aplicacion = AplicacionEnOrden::Get();
    const bool sinPedir = aplicacion && aplicacion->TieneCola() && SinPedir::EnEsteHilo();
    QCoreApplication::removePostedEvents(ventana.get(), finEspera);
    ventana->m_fin.stop();
    if (!ventana->isVisible() && (!sinPedir || ms >= msSinPedir) && !TieneProgreso(QApplication::activeModalWidget()))
        ventana->Muestra(aQue);
    const int nivelDeOtra = std::exchange(nivelDeEspera, QThread::currentThread()->loopLevel());
    atendiendo = true;
    // What arrives is read by whoever waits.
    constexpr auto sucesos = QEventLoop::ExcludeSocketNotifiers;
    if (aplicacion)
        aplicacion->AtiendeEspera(sinPedir && !ventana->isVisible() ? ventana.get() : QApplication::activeModalWidget(),
                                  sucesos);
    else
        DejaPasarSucesos(sucesos);
    atendiendo = deOtra;
    nivelDeEspera = nivelDeOtra;
    // Handled only once the wait is over. Who has given up has done so with all that follows from the same event.
    if (!deOtra)
        QCoreApplication::postEvent(ventana.get(), new QEvent(finEspera),
                                    abandonada ? Qt::LowEventPriority : Qt::NormalEventPriority);
    return !abandonada && !(sinPedir && aplicacion->HayAlguienEsperando() && EsperaDejable::SeDeja());
}

void ZCEsperaServidor::Muestra(const QString& aQue)
{
    // A script that runs on lets events through between two questions.
    m_repetida = m_desdeOculta.isValid() && m_desdeOculta.elapsed() < 500;
    setWindowTitle(QApplication::applicationDisplayName());
    m_texto->setText(tr("Esperando a %1").arg(aQue).replace(QLatin1String(" a el "), QLatin1String(" al ")));
    adjustSize();
    if (const QWidget* activa = QApplication::activeWindow())
        move(activa->geometry().center() - rect().center());
    show();
}

void ZCEsperaServidor::customEvent(QEvent* suceso)
{
    if (suceso->type() != finEspera)
        return;
    abandonada = false;
    msSinMostrar = msPaciencia;
    if (m_repetida)
        m_fin.start();
    else
        Oculta();
}

void ZCEsperaServidor::closeEvent(QCloseEvent* suceso)
{
    if (!qApp->isSavingSession()) {
        QDialog::closeEvent(suceso);
        return;
    }
    suceso->ignore(); // which calls it off
    m_texto->setText(tr("La sesión del escritorio no se cierra, porque hay trabajo en marcha.\nEspere a que acabe, o "
                        "cancélelo."));
    adjustSize();
}

void ZCEsperaServidor::Oculta()
{
    hide();
    m_desdeOculta.start();
}

#include "moc_ZCEsperaServidor.cpp"
