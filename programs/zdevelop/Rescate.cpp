/*
 * Writes copies of modified boxes while somebody works, and offers those left behind when the
 * program ended abruptly. Input and changes of state call Anota, which starts one timer; Guarda
 * runs when it ends and waits a little longer while keys are still being pressed. m_copias has the
 * live copy of a box until the box is saved or closed. Ofrece handles a box that is already there,
 * OfreceNuevos projects that are neither stored at the site nor loaded.
 */
#include "programs/zdevelop/Rescate.h"

#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QEvent>
#include <QFile>
#include <QLocale>
#include <QMessageBox>
#include <QPointer>
#include <QPushButton>

// In milliseconds: the first wait after a change, the longest delay, and the rest needed after a
// key.
static constexpr int trasCambio = 30000, comoMucho = 60000, pausa = 2000;

Rescate::Rescate(ZCMainWindowDevelop* ventana) : QObject(ventana), m_ventana(ventana)
{
    m_espera.setSingleShot(true);
    // Started here so that its elapsed time is valid before the first key.
    m_tecla.start();
    connect(&m_espera, &QTimer::timeout, this, &Rescate::Guarda);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaAdded, this, &Rescate::Sigue);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, this, [this](const ZCMapCaja* caja) {
        // Taking the entry out also keeps the pointer of a deleted box from staying as a key.
        if (const auto copia = m_copias.take(caja))
            copia->Borra(); // it is closed on purpose
    });
    qApp->installEventFilter(this);
}

void Rescate::Sigue(ZCMapCaja* caja)
{
    connect(caja, &ZCMapCaja::modifiedStateChanged, this, [this, caja] {
        if (caja->IsModified())
            Anota();
        else if (const auto copia = m_copias.take(caja))
            copia->Borra();
    });
}

bool Rescate::eventFilter(QObject*, QEvent* suceso)
{
    // An object that is modified already tells of no second change: whatever somebody does may be one.
    switch (suceso->type()) {
    // Only a key delays the writing; the others just note that something may have changed.
    case QEvent::KeyPress: m_tecla.start(); [[fallthrough]];
    case QEvent::MouseButtonRelease:
    case QEvent::Drop:
    case QEvent::InputMethod: Anota(); break;
    default: break;
    }
    return false;
}

void Rescate::Anota()
{
    // The running wait is not moved, so m_cambio keeps the time of the first change.
    if (m_espera.isActive())
        return;
    m_cambio.start();
    m_espera.start(trasCambio);
}

void Rescate::Guarda()
{
    // With the first change 30 s ago and a key 500 ms ago, the smaller of 1500 and 30000 is
    // waited. Under steady typing the second term reaches 0 after 60 s and the copy is written
    // anyway.
    const qint64 falta = qMin(pausa - m_tecla.elapsed(), comoMucho - m_cambio.elapsed());
    if (falta > 0) {
        m_espera.start(int(falta));
        return;
    }
    for (ZCMapCaja* caja : ZCMainWindowDevelop::GetCajasModificadas()) {
        auto& copia = m_copias[caja];
        if (!copia)
            copia = std::make_shared<CopiaViva>();
        copia->Guarda(*caja);
    }
}

static bool Pregunta(QWidget* ventana, const QString& nombre, const CopiaViva& copia, bool hayOtra)
{
    QMessageBox pregunta(QMessageBox::Question, nombre,
                         Rescate::tr("El programa terminó de golpe y quedaron cambios de %1 sin guardar. Son de: %2")
                             .arg(nombre, QLocale().toString(copia.GetMomento(), QLocale::ShortFormat)),
                         QMessageBox::NoButton, ventana);
    if (hayOtra)
        pregunta.setInformativeText(
            Rescate::tr("Desde entonces alguien ha guardado el proyecto. Si recupera sus cambios, sustituyen ese "
                        "trabajo, que queda en \"Versiones apartadas\"."));
    const QPushButton* recupera = pregunta.addButton(Rescate::tr("Recuperarlos"), QMessageBox::AcceptRole);
    QPushButton* aparta = pregunta.addButton(Rescate::tr("Dejarlos apartados"), QMessageBox::RejectRole);
    if (hayOtra)
        pregunta.setDefaultButton(aparta);
    pregunta.exec();
    // Closing the question counts as leaving the changes aside.
    return pregunta.clickedButton() == recupera;
}

// Fills the header and returns all the bytes; empty if the file cannot be opened or its header
// cannot be read.
static QByteArray Lee(const CopiaViva& copia, ZCMapCaja& cabecera)
{
    QFile fichero(copia.GetRuta());
    const QByteArray datos = fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
    QDataStream s(datos);
    return cabecera.LoadBinaryInfoDir(s) ? datos : QByteArray();
}

// What nobody wants now, and all but the latest, stays among the versions put aside.

bool Rescate::Ofrece(ZCMapCaja* caja)
{
    if (!caja->GetSitio())
        return false;
    const auto copias =
        CopiaViva::Huerfanas(*caja->GetSitio(), [caja](const QString& id) { return id == caja->GetIdentificador(); });
    ZCMapCaja cabecera;
    if (copias.isEmpty() || Lee(*copias.first(), cabecera).isEmpty())
        return false;
    // Another build or another date means that the box was saved after the copy began.
    const bool hayOtra = cabecera.GetBuild() != caja->GetBuild() || cabecera.GetFechaBuild() != caja->GetFechaBuild();
    // The box may be closed while the question is open.
    const QPointer<ZCMapCaja> esta = caja;
    if (!Pregunta(m_ventana, caja->GetNombre(), *copias.first(), hayOtra) || !esta)
        return false;
    const QString ruta = copias.first()->GetRuta();
    copias.first()->Suelta();
    if (!GetEstibador()->Repon(caja, ruta))
        return false;
    auto copia = std::make_shared<CopiaViva>();
    // The old file goes only when the new copy has been written; if that fails, it stays.
    if (copia->Guarda(*caja)) {
        QFile::remove(ruta);
        m_copias[caja] = copia;
    }
    return true;
}

void Rescate::OfreceNuevos(const ZCSitio* sitio, const QStringList& guardados)
{
    const auto copias = CopiaViva::Huerfanas(
        *sitio, [&](const QString& id) { return !guardados.contains(id) && !GetEstibador()->GetCaja(id); });
    for (const auto& copia : copias) {
        ZCMapCaja cabecera;
        const QByteArray datos = Lee(*copia, cabecera);
        // Asked again for each copy: if two are of one project and the first is taken, the second
        // finds it loaded and is passed over.
        if (datos.isEmpty() || GetEstibador()->GetCaja(cabecera.GetIdentificador()) ||
            !Pregunta(m_ventana, cabecera.GetNombre(), *copia, false))
            continue;
        // The copy itself becomes the live one, so saving or closing the project removes it.
        if (ZCMapCaja* caja = m_ventana->AnadeProyecto(datos, sitio))
            m_copias[caja] = copia;
    }
}
