/*
 * Gathers refused reads from any thread and tells the user about them, with one warning for each
 * error code. Anota notes in the calling thread who was reading and whether it was asked for, and
 * queues the rest to Recibe, which drops repeats. Avisa runs from the event loop and sends what
 * has piled up. The event filter counts what the user does, by which Recibe knows whether he has
 * asked for something else meanwhile. A mutex guards the pointer to the living object, while each
 * thread has its own current Refresco.
 */
#include "clientgui/session/LecturasRechazadas.h"

#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Hilos.h"
#include "core/values/ZCGestorMensajes.h"

#include <QAbstractButton>
#include <QCoreApplication>
#include <QKeyEvent>
#include <QMenu>
#include <QMessageBox>
#include <QTimer>

#include <atomic>
#include <mutex>
#include <utility>

static std::mutex mutexRechazadas;
static LecturasRechazadas* rechazadas = nullptr;
static thread_local const LecturasRechazadas::Refresco* refresco = nullptr;

// These objects nest: a new one takes the place of the one around it, and its destructor puts that
// one back. They must therefore end in reverse order, in the thread that made them.
LecturasRechazadas::Refresco::Refresco(unsigned int quien) : m_fuera(std::exchange(refresco, this)), m_quien(quien) {}
LecturasRechazadas::Refresco::~Refresco()
{
    refresco = m_fuera;
    // Members are destroyed after this body, so m_lectura can still be asked. Only the GUI thread
    // goes through the branches here.
    if (isGuiThread() && m_lectura.FaltaServidor())
        for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();)
            i.next().value()->AnotaPorMostrar();
}

static std::atomic<unsigned int> letras{0};
unsigned int LecturasRechazadas::GetLetras() { return letras; }

unsigned int LecturasRechazadas::NuevoNumero()
{
    // Numbers start at 1, as 0 stands for a reader that has none of its own.
    static std::atomic<unsigned int> ultimo{0};
    return ++ultimo;
}

LecturasRechazadas::LecturasRechazadas(QObject* padre) : QObject(padre)
{
    QCoreApplication::instance()->installEventFilter(this);
    const std::lock_guard<std::mutex> cierre(mutexRechazadas);
    rechazadas = this;
}

LecturasRechazadas::~LecturasRechazadas()
{
    // Anota takes the same lock, so nothing more is queued once the pointer is null. Calls queued
    // earlier are dropped by Qt together with their receiver.
    const std::lock_guard<std::mutex> cierre(mutexRechazadas);
    rechazadas = nullptr;
}

/// Whoever types or scrolls goes on with what he has before him, and would be told with each letter.
static bool PideOtraCosa(const QWidget* donde, const QKeyEvent& tecla)
{
    return tecla.key() == Qt::Key_Return || tecla.key() == Qt::Key_Enter ||
           (tecla.key() >= Qt::Key_F1 && tecla.key() <= Qt::Key_F35) ||
           tecla.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier) ||
           qobject_cast<const QMenu*>(donde) || qobject_cast<const QAbstractButton*>(donde);
}

bool LecturasRechazadas::eventFilter(QObject* objeto, QEvent* evento)
{
    if (evento->type() == QEvent::KeyPress || evento->type() == QEvent::MouseButtonPress) {
        const auto* widget = qobject_cast<QWidget*>(objeto);
        // Keys and clicks in a message box do not count, or closing the warning would itself pass
        // for a new request.
        const bool trabaja = widget && !qobject_cast<QMessageBox*>(widget->window());
        const bool pide = trabaja && (evento->type() != QEvent::KeyPress ||
                                      PideOtraCosa(widget, static_cast<const QKeyEvent&>(*evento)));
        m_pulsaciones += pide;
        // A password answers the program.
        letras += trabaja && !pide && !widget->window()->property(propiedadIrrumpe).toBool();
    }
    return false;
}

void LecturasRechazadas::Anota(const QString& que, unsigned short codigo)
{
    // Both values belong to the calling thread and have to be read here, since Recibe runs in the
    // thread of the object.
    const bool pedida = isGuiThread() && !SinPedir::EnEsteHilo();
    const unsigned int quien = refresco ? refresco->m_quien : 0;
    const std::lock_guard<std::mutex> cierre(mutexRechazadas);
    if (rechazadas)
        QMetaObject::invokeMethod(
            rechazadas, [=, de = rechazadas] { de->Recibe(que, codigo, pedida, quien); }, Qt::QueuedConnection);
}

void LecturasRechazadas::Recibe(const QString& que, unsigned short codigo, bool pedida, unsigned int quien)
{
    const QString cual = QString::number(codigo) + que;
    constexpr qint64 msOtraVez = 300000; // who looks by himself does it more often
    Dicha& dicha = m_dichas[cual];
    // The timer starts again with each failure, so five quiet minutes are needed to end a series.
    // One that fails every four minutes goes on being the same.
    const bool sigue = dicha.ultima.isValid() && !dicha.ultima.hasExpired(msOtraVez);
    dicha.ultima.start();
    if (!sigue)
        dicha.quienes.clear();
    const bool nueva = quien && !dicha.quienes.contains(quien);
    if (quien)
        dicha.quienes.insert(quien);
    // Within a series it is told again only when the user asked or the reader is new to it, and
    // the count has moved as well. If it was told at count 4, another request at 4 stays silent
    // and one at 5 is told.
    if (sigue && (!(pedida || nueva) || dicha.pulsaciones == m_pulsaciones))
        return;
    dicha.pulsaciones = m_pulsaciones;
    // Only the first entry starts the timer, and later ones that arrive before it fires join the
    // same round.
    if (m_porDecir.isEmpty())
        QTimer::singleShot(0, this, &LecturasRechazadas::Avisa);
    m_porDecir[codigo].append('"' + que + '"');
}

void LecturasRechazadas::Avisa()
{
    // The list is emptied first, so that a failure that comes in meanwhile finds it empty and
    // starts a timer of its own.
    const auto porDecir = std::exchange(m_porDecir, {});
    for (auto i = porDecir.cbegin(); i != porDecir.cend(); ++i)
        SendMensajeError(tr("No se ha podido leer %1. Lo que se ve puede estar incompleto o no estar al día.")
                                 .arg(i.value().join(QLatin1String(", "))) +
                             QLatin1String("\n\n") + GetFraseErrorZatp(i.key()),
                         ZCGestorMensajes::Aviso);
}

#include "moc_LecturasRechazadas.cpp"
