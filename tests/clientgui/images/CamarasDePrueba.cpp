/*
 * Plays two cameras to Qt Multimedia, so that camera code runs without hardware. Each service the
 * plugin creates owns one set of controls, and Qt asks for them by interface name. The camera
 * state is kept in one control; the viewfinder follows its signal, and the shutter looks at it
 * when a picture falls due. A test sets the scene and the failure flag in the static members
 * beforehand, and reads the exposure settings and the last file name back from them. Those members
 * are shared by all services and outlive them, so one test can leave values behind for the next.
 */
#define QT_STATICPLUGIN // this program's own
#include "tests/clientgui/images/CamarasDePrueba.h"

#include <QCoreApplication>
#include <QDir>
#include <QPointer>
#include <QTimer>
#include <QtMultimedia/QAbstractVideoSurface>
#include <QtMultimedia/QCameraControl>
#include <QtMultimedia/QCameraExposureControl>
#include <QtMultimedia/QCameraImageCaptureControl>
#include <QtMultimedia/QMediaService>
#include <QtMultimedia/QMediaServiceProviderPlugin>
#include <QtMultimedia/QVideoDeviceSelectorControl>
#include <QtMultimedia/QVideoRendererControl>
#include <QtMultimedia/QVideoSurfaceFormat>

QImage CamarasDePrueba::m_escena;
bool CamarasDePrueba::m_falla = false;
QString CamarasDePrueba::m_ultimoFichero;
qreal CamarasDePrueba::m_compensacion = 0;
int CamarasDePrueba::m_exposicion = QCameraExposure::ExposureAuto;

namespace {

// The position here is the device number in the selector: "delante" is 0 and so the default,
// "detras" is 1 and the one that writes files. Changing the order swaps those roles.
const QList<QByteArray> camarasDePrueba = {"delante", "detras"};

class Mando : public QCameraControl
{
public:
    using QCameraControl::QCameraControl;
    QCamera::State state() const override { return m_estado; }
    void setState(QCamera::State estado) override
    {
        // Without this, asking for the active state twice would present the picture again.
        if (estado == m_estado)
            return;
        m_estado = estado;
        emit stateChanged(estado);
        emit statusChanged(status());
    }
    QCamera::Status status() const override
    {
        // Derived from the state with no starting or stopping phase between, so the status sent by
        // setState is already the final one.
        return m_estado == QCamera::ActiveState   ? QCamera::ActiveStatus
               : m_estado == QCamera::LoadedState ? QCamera::LoadedStatus
                                                  : QCamera::UnloadedStatus;
    }
    QCamera::CaptureModes captureMode() const override { return m_modo; }
    void setCaptureMode(QCamera::CaptureModes modo) override { emit captureModeChanged(m_modo = modo); }
    bool isCaptureModeSupported(QCamera::CaptureModes modo) const override
    {
        // Compared as a whole, so still pictures combined with video are refused as well.
        return modo == QCamera::CaptureStillImage;
    }
    bool canChangeProperty(PropertyChangeType, QCamera::Status) const override { return true; }

private:
    QCamera::State m_estado = QCamera::UnloadedState;
    QCamera::CaptureModes m_modo = QCamera::CaptureStillImage;
};

/// What the viewfinder shows: a still picture.
class Visor : public QVideoRendererControl
{
public:
    explicit Visor(const Mando* mando) : QVideoRendererControl(nullptr)
    {
        // The picture is presented once for each activation. The surface must therefore be set
        // before the camera becomes active; one that arrives later stays empty until the next
        // activation.
        connect(mando, &QCameraControl::stateChanged, this, [this](QCamera::State estado) {
            if (!m_superficie || estado != QCamera::ActiveState)
                return;
            // The frame takes its pixel format from the image, and it has to match the one the
            // surface is started with.
            const QImage escena = CamarasDePrueba::m_escena.convertToFormat(QImage::Format_RGB32);
            m_superficie->start(QVideoSurfaceFormat(escena.size(), QVideoFrame::Format_RGB32));
            m_superficie->present(QVideoFrame(escena));
        });
    }
    QAbstractVideoSurface* surface() const override { return m_superficie; }
    void setSurface(QAbstractVideoSurface* superficie) override { m_superficie = superficie; }

private:
    // The surface belongs to somebody else. When it is destroyed this becomes null, which the
    // check before presenting catches.
    QPointer<QAbstractVideoSurface> m_superficie;
};

class Eleccion : public QVideoDeviceSelectorControl
{
public:
    using QVideoDeviceSelectorControl::QVideoDeviceSelectorControl;
    int deviceCount() const override { return camarasDePrueba.size(); }
    // An index out of range gives an empty name here, where first() or at() would assert.
    QString deviceName(int n) const override { return QString::fromLatin1(camarasDePrueba.value(n)); }
    QString deviceDescription(int n) const override { return deviceName(n); }
    int defaultDevice() const override { return 0; }
    int selectedDevice() const override { return m_elegida; }
    void setSelectedDevice(int n) override { m_elegida = n; }

private:
    int m_elegida = 0;
};

class Disparador : public QCameraImageCaptureControl
{
public:
    Disparador(const Mando* mando, const Eleccion* eleccion, QObject* padre)
        : QCameraImageCaptureControl(padre), m_mando(mando), m_eleccion(eleccion)
    {
    }
    bool isReadyForCapture() const override { return m_mando->state() == QCamera::ActiveState; }
    QCameraImageCapture::DriveMode driveMode() const override { return QCameraImageCapture::SingleImageCapture; }
    void setDriveMode(QCameraImageCapture::DriveMode) override {}
    int capture(const QString&) override
    {
        // Copied into the lambda, so that pictures still waiting keep their own numbers.
        const int foto = ++m_fotos;
        // Put off to the event loop, so that the caller has the returned number before any signal
        // mentions it. If this object goes first, the shot is dropped.
        QTimer::singleShot(0, this, [this, foto] {
            // Judged when the timer fires, not when the picture is asked for: a camera stopped in
            // between gives an error too.
            if (CamarasDePrueba::m_falla || !isReadyForCapture()) {
                emit error(foto, QCameraImageCapture::ResourceError, QStringLiteral("no light"));
                return;
            }
            emit imageExposed(foto);
            emit imageCaptured(foto, CamarasDePrueba::m_escena);
            // For "delante" the picture ends here: it is handed over in memory, and imageSaved
            // does not follow.
            if (m_eleccion->selectedDevice() == 0)
                return;
            // The process id keeps test programs running side by side apart: picture 2 of process
            // 4711 is foto2_4711.png. The count starts again with each service, so a later one in
            // the same process reuses the names.
            CamarasDePrueba::m_ultimoFichero = QDir::temp().filePath(
                QStringLiteral("foto%1_%2.png").arg(foto).arg(QCoreApplication::applicationPid()));
            CamarasDePrueba::m_escena.save(CamarasDePrueba::m_ultimoFichero);
            emit imageSaved(foto, CamarasDePrueba::m_ultimoFichero);
        });
        return foto;
    }
    void cancelCapture() override {}

private:
    const Mando* m_mando;
    const Eleccion* m_eleccion;
    int m_fotos = 0;
};

class Exposicion : public QCameraExposureControl
{
public:
    using QCameraExposureControl::QCameraExposureControl;
    bool isParameterSupported(ExposureParameter cual) const override
    {
        return cual == ExposureMode || cual == ExposureCompensation;
    }
    QVariantList supportedParameterRange(ExposureParameter cual, bool* continuo) const override
    {
        // For the compensation the list gives the two ends of a range, and a value between them
        // such as 1.5 is valid; for the mode it lists the choices themselves.
        if (continuo)
            *continuo = cual == ExposureCompensation;
        if (cual == ExposureCompensation)
            return {-2.0, 2.0};
        if (cual != ExposureMode)
            return {};
        return {QVariant::fromValue(QCameraExposure::ExposureAuto),
                QVariant::fromValue(QCameraExposure::ExposureNight)};
    }
    // A value is in force as soon as it is set, so what was requested and what is actual cannot
    // differ.
    QVariant requestedValue(ExposureParameter cual) const override { return actualValue(cual); }
    QVariant actualValue(ExposureParameter cual) const override
    {
        if (cual == ExposureCompensation)
            return CamarasDePrueba::m_compensacion;
        // Kept as a plain int, which spares the header the multimedia includes; here it becomes
        // the enum again that the variant must hold.
        if (cual == ExposureMode)
            return QVariant::fromValue(QCameraExposure::ExposureMode(CamarasDePrueba::m_exposicion));
        return {};
    }
    bool setValue(ExposureParameter cual, const QVariant& valor) override
    {
        if (cual == ExposureCompensation)
            CamarasDePrueba::m_compensacion = valor.toReal();
        else if (cual == ExposureMode)
            CamarasDePrueba::m_exposicion = valor.value<QCameraExposure::ExposureMode>();
        emit actualValueChanged(cual);
        return true;
    }
};

class Servicio : public QMediaService
{
public:
    Servicio() : QMediaService(nullptr) {}
    QMediaControl* requestControl(const char* cual) override
    {
        if (!qstrcmp(cual, QCameraControl_iid))
            return &m_mando;
        if (!qstrcmp(cual, QVideoDeviceSelectorControl_iid))
            return &m_eleccion;
        if (!qstrcmp(cual, QCameraImageCaptureControl_iid))
            return &m_disparador;
        if (!qstrcmp(cual, QVideoRendererControl_iid))
            return &m_visor;
        // Which camera is meant is not known yet when Qt asks.
        return !qstrcmp(cual, QCameraExposureControl_iid) ? &m_exposicion : nullptr;
    }
    // The controls are members and go with the service, so there is nothing to free.
    void releaseControl(QMediaControl*) override {}

private:
    // The order of these members matters: the viewfinder connects to this one in its constructor,
    // so it has to exist by then, and it is destroyed after those that point to it.
    Mando m_mando;
    Visor m_visor{&m_mando};
    Eleccion m_eleccion;
    Exposicion m_exposicion;
    Disparador m_disparador{&m_mando, &m_eleccion, nullptr};
};

} // namespace

class CamarasDePruebaPlugin : public QMediaServiceProviderPlugin,
                              public QMediaServiceSupportedDevicesInterface,
                              public QMediaServiceDefaultDeviceInterface
{
    Q_OBJECT
    Q_INTERFACES(QMediaServiceSupportedDevicesInterface QMediaServiceDefaultDeviceInterface)
    Q_PLUGIN_METADATA(IID "org.qt-project.qt.mediaserviceproviderfactory/5.0" FILE "camaras.json")
public:
    QMediaService* create(const QString&) override { return new Servicio; }
    // The counterpart of create, which hands out a service without a parent.
    void release(QMediaService* servicio) override { delete servicio; }
    QList<QByteArray> devices(const QByteArray&) const override { return camarasDePrueba; }
    QString deviceDescription(const QByteArray&, const QByteArray& camara) override
    {
        // The menus show this text, and the tests look for it: "delante" becomes "Cámara de
        // delante".
        return QStringLiteral("Cámara de ") + QString::fromLatin1(camara);
    }
    QByteArray defaultDevice(const QByteArray&) const override { return camarasDePrueba.first(); }
};

// A static plugin is unknown to Qt until it is imported; without this line no camera would be
// found.
Q_IMPORT_PLUGIN(CamarasDePruebaPlugin)

#include "CamarasDePrueba.moc"
