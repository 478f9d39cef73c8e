#include "basegui/app/ZCAccesible.h"
#include "basegui/display/ZImageWidget.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QActionGroup>
#include <QEventLoop>
#include <QFile>
#include <QHBoxLayout>
#include <QMenu>
#include <QMessageBox>
#include <QSlider>
#include <QTimer>
#include <QToolBar>
#include <QToolButton>
#include <QtMultimedia/QCamera>
#include <QtMultimedia/QCameraExposure>
#include <QtMultimedia/QCameraInfo>
#include <QtMultimediaWidgets/QCameraViewfinder>

// Takes the picture with a camera. Its mode lasts as long as the camera lives.

namespace {

struct ModoDeCamara
{
    int modo;
    const char* texto;
};

const ModoDeCamara exposiciones[] = {
    {QCameraExposure::ExposureAuto, QT_TRANSLATE_NOOP("ZImageEdit", "Auto")},
    {QCameraExposure::ExposureManual, QT_TRANSLATE_NOOP("ZImageEdit", "Manual")},
    {QCameraExposure::ExposurePortrait, QT_TRANSLATE_NOOP("ZImageEdit", "Retrato")},
    {QCameraExposure::ExposureNight, QT_TRANSLATE_NOOP("ZImageEdit", "Noche")},
    {QCameraExposure::ExposureBacklight, QT_TRANSLATE_NOOP("ZImageEdit", "Luz de fondo")},
    {QCameraExposure::ExposureSpotlight, QT_TRANSLATE_NOOP("ZImageEdit", "Punto de mira")},
    {QCameraExposure::ExposureSports, QT_TRANSLATE_NOOP("ZImageEdit", "Deportes")},
    {QCameraExposure::ExposureSnow, QT_TRANSLATE_NOOP("ZImageEdit", "Nieve")},
    {QCameraExposure::ExposureBeach, QT_TRANSLATE_NOOP("ZImageEdit", "Playa")},
    {QCameraExposure::ExposureLargeAperture, QT_TRANSLATE_NOOP("ZImageEdit", "Grande")},
    {QCameraExposure::ExposureSmallAperture, QT_TRANSLATE_NOOP("ZImageEdit", "Pequeña")},
    {QCameraExposure::ExposureModeVendor, QT_TRANSLATE_NOOP("ZImageEdit", "Modo del fabricante")},
};

const ModoDeCamara flashes[] = {
    {QCameraExposure::FlashAuto, QT_TRANSLATE_NOOP("ZImageEdit", "Auto")},
    {QCameraExposure::FlashOff, QT_TRANSLATE_NOOP("ZImageEdit", "Off")},
    {QCameraExposure::FlashOn, QT_TRANSLATE_NOOP("ZImageEdit", "On")},
    {QCameraExposure::FlashRedEyeReduction, QT_TRANSLATE_NOOP("ZImageEdit", "Red Eye Reduction")},
    {QCameraExposure::FlashFill, QT_TRANSLATE_NOOP("ZImageEdit", "Fill")},
    {QCameraExposure::FlashTorch, QT_TRANSLATE_NOOP("ZImageEdit", "Torch")},
    {QCameraExposure::FlashVideoLight, QT_TRANSLATE_NOOP("ZImageEdit", "Video Light")},
    {QCameraExposure::FlashSlowSyncFrontCurtain, QT_TRANSLATE_NOOP("ZImageEdit", "Slow Sync Front Curtain")},
    {QCameraExposure::FlashSlowSyncRearCurtain, QT_TRANSLATE_NOOP("ZImageEdit", "Slow Sync Rear Curtain")},
    {QCameraExposure::FlashManual, QT_TRANSLATE_NOOP("ZImageEdit", "Manual")},
};

/// The modes that the camera has; null without any.
template<std::size_t N, class F>
QMenu* MenuDeModos(ZImageEdit* editor, const ModoDeCamara (&modos)[N], F seAdmite, int actual,
                   void (ZImageEdit::*elige)(QAction*))
{
    auto* menu = new QMenu(editor);
    auto* grupo = new QActionGroup(menu);
    for (const ModoDeCamara& modo : modos) {
        if (!seAdmite(modo.modo))
            continue;
        QAction* accion = menu->addAction(ZImageEdit::tr(modo.texto));
        accion->setCheckable(true);
        accion->setData(modo.modo);
        accion->setChecked(modo.modo == actual);
        grupo->addAction(accion);
    }
    if (menu->isEmpty()) {
        delete menu;
        return nullptr;
    }
    QObject::connect(grupo, &QActionGroup::triggered, editor, elige);
    return menu;
}

} // namespace

void ZImageEdit::CreaAccionesCamara()
{
    const QList<QCameraInfo> camaras = QCameraInfo::availableCameras();
    if (camaras.isEmpty())
        return;
    if (camaras.size() == 1) {
        auto* activar =
            new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tcm_camaraactivar), tr("Activar cámara"), this);
        connect(activar, &QAction::triggered, this, [this] { onStartCamera(); });
        m_pImageWidget->addAction(activar);
        return;
    }
    auto* menu = new QMenu(tr("Activar cámara"), this);
    menu->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_buscar));
    for (const QCameraInfo& camara : camaras) {
        QAction* accion = menu->addAction(camara.description());
        accion->setData(camara.deviceName().toLatin1());
        connect(accion, &QAction::triggered, this, [this, accion] { onStartCamera(accion); });
    }
    m_pImageWidget->addAction(menu->menuAction());
}

void ZImageEdit::onStartCamera(QAction* pAction) { StartCamera(pAction->data().toByteArray()); }

void ZImageEdit::StartCamera(const QByteArray& device)
{
    if (!EsEditable())
        return;
    if (!m_camara)
        m_camara = device.isEmpty() ? new QCamera : new QCamera(device);
    if (!m_barraCamara)
        CreateCameraToolBar();
    if (!m_visor) {
        m_visor = new QCameraViewfinder(this);
        m_visor->setAspectRatioMode(Qt::KeepAspectRatio);
        m_pLayout->insertWidget(1, m_visor, 1);
    }
    m_pImageWidget->hide();
    m_visor->show();
    m_camara->setViewfinder(m_visor);
    if (!m_captura) {
        m_captura = new QCameraImageCapture(m_camara);
        connect(m_captura, &QCameraImageCapture::imageCaptured, this, &ZImageEdit::onFotoCapturada);
        connect(m_captura, &QCameraImageCapture::imageSaved, this, [this](int id, const QString& fichero) {
            if (id == m_foto) // and no file that somebody else names
                QFile::remove(fichero);
            onFotoGuardada(id, fichero);
        });
        connect(m_captura, QOverload<int, QCameraImageCapture::Error, const QString&>::of(&QCameraImageCapture::error),
                this, &ZImageEdit::onFotoError);
    }
    m_captura->setCaptureDestination(QCameraImageCapture::CaptureToBuffer);
    m_camara->setCaptureMode(QCamera::CaptureStillImage);
    m_camara->start();
}

void ZImageEdit::CreateCameraToolBar()
{
    m_barraCamara = new QToolBar(this);
    m_barraCamara->setOrientation(Qt::Vertical);
    const auto icono = [](ZCGestorRecursos::EIdIcono id) { return GetGestorRecursos()->GetIcono(id); };
    const auto boton = [&](QMenu* menu, ZCGestorRecursos::EIdIcono id, const QString& texto) {
        if (!menu)
            return;
        auto* nuevo = new QToolButton(m_barraCamara);
        nuevo->setIcon(icono(id));
        nuevo->setText(texto);
        nuevo->setToolTip(texto);
        nuevo->setToolButtonStyle(m_barraCamara->toolButtonStyle());
        nuevo->setPopupMode(QToolButton::InstantPopup);
        nuevo->setMenu(menu);
        m_barraCamara->addWidget(nuevo);
    };
    m_barraCamara->addAction(icono(ZCGestorRecursos::tcm_camaracapturar), tr("Hacer foto"), this,
                             &ZImageEdit::onHacerfoto);
    if (m_camara->exposure()->isAvailable()) {
        boton(CreateMenuExposure(), ZCGestorRecursos::mi_detencionpendiente, tr("Exposición"));
        auto* hueco = new QWidget(m_barraCamara);
        auto* fila = new QHBoxLayout(hueco);
        fila->setContentsMargins(0, 0, 0, 0);
        auto* compensa = new QSlider(Qt::Vertical, hueco);
        compensa->setRange(-4, 4);
        compensa->setSingleStep(1);
        compensa->setPageStep(2);
        NombraSinTexto(compensa, tr("Compensación de la exposición"));
        compensa->setValue(qRound(2 * m_camara->exposure()->exposureCompensation()));
        connect(compensa, &QSlider::valueChanged, this, &ZImageEdit::onSetExposureCompensation);
        fila->addStretch();
        fila->addWidget(compensa);
        fila->addStretch();
        m_barraCamara->addWidget(hueco);
        boton(CreateMenuFlash(), ZCGestorRecursos::tg_conexion, tr("Flash"));
    }
    m_barraCamara->addAction(icono(ZCGestorRecursos::tg_salir), tr("Salir del modo cámara"), this,
                             &ZImageEdit::onStopCamera);
    m_pLayout->insertWidget(1, m_barraCamara);
}

QMenu* ZImageEdit::CreateMenuExposure()
{
    QCameraExposure* exposicion = m_camara->exposure();
    return MenuDeModos(
        this, exposiciones,
        [exposicion](int modo) { return exposicion->isExposureModeSupported(QCameraExposure::ExposureMode(modo)); },
        exposicion->exposureMode(), &ZImageEdit::onSelectExposure);
}

QMenu* ZImageEdit::CreateMenuFlash()
{
    QCameraExposure* exposicion = m_camara->exposure();
    return MenuDeModos(
        this, flashes,
        [exposicion](int modo) { return exposicion->isFlashModeSupported(QCameraExposure::FlashModes(modo)); },
        int(exposicion->flashMode()), &ZImageEdit::onSelectFlash);
}

void ZImageEdit::onSelectExposure(QAction* pAction)
{
    if (m_camara)
        m_camara->exposure()->setExposureMode(QCameraExposure::ExposureMode(pAction->data().toInt()));
}

void ZImageEdit::onSetExposureCompensation(int nExpo)
{
    if (m_camara)
        m_camara->exposure()->setExposureCompensation(nExpo * 0.5);
}

void ZImageEdit::onSelectFlash(QAction* pAction)
{
    if (m_camara)
        m_camara->exposure()->setFlashMode(QCameraExposure::FlashModes(pAction->data().toInt()));
}

// The picture

/// Comes back with it. Keys and clicks wait meanwhile: they may store the record, or bring the next one.
void ZImageEdit::onHacerfoto()
{
    constexpr int msFoto = 10000; // more than focus and flash take
    if (!m_camara || !m_captura)
        return;
    const QPointer<ZImageEdit> yo(this);
    m_camara->searchAndLock();
    const int foto = m_captura->capture();
    if (!yo || !m_captura) // refused at once
        return;
    m_foto = foto;
    QEventLoop espera;
    connect(m_captura, &QCameraImageCapture::imageCaptured, &espera, &QEventLoop::quit);
    connect(m_captura, &QObject::destroyed, &espera, &QEventLoop::quit);
    QTimer::singleShot(msFoto, &espera, [&espera] { espera.exit(1); });
    if (espera.exec(QEventLoop::ExcludeUserInputEvents) == 1 && yo && m_captura)
        onFotoError(foto, QCameraImageCapture::ResourceError, QString());
}

void ZImageEdit::onFotoCapturada(int, QImage imgPreview)
{
    if (m_camara)
        Cambia(imgPreview);
}

void ZImageEdit::onFotoGuardada(int, QString) { onStopCamera(); }

void ZImageEdit::onFotoError(int, QCameraImageCapture::Error, QString)
{
    onStopCamera();
    QMessageBox::information(this, tr("Error"), tr("Foto no guardada"));
}

void ZImageEdit::onStopCamera()
{
    if (!m_camara)
        return;
    m_camara->unlock();
    DeleteCamera();
}

void ZImageEdit::DeleteCamera()
{
    if (!m_camara)
        return;
    const QList<QObject*> partes = {m_captura, m_visor, m_camara, m_barraCamara};
    for (QObject* parte : partes)
        if (parte)
            parte->deleteLater(); // one of their own events may be under way
    m_captura.clear();
    m_visor.clear();
    m_camara.clear();
    m_barraCamara.clear();
    m_foto = -1;
    m_pImageWidget->show();
}
