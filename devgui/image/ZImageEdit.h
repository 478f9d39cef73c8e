#pragma once

#include "basegui/editors/ZAbstractBrowser.h"

#include <QImage>
#include <QPointer>
#include <QtMultimedia/QCameraImageCapture>

class QAction;
class QActionGroup;
class QCamera;
class QCameraViewfinder;
class QMenu;
class QSlider;
class QToolBar;
class ZCImagen;
class ZImageWidget;

/// Field with a picture: shown in one of six ways, cut, copied, pasted, and changed in the image editor, which F4, a
/// double click and the button open. In camera mode it shows what a camera sees, and takes its picture from there.
/// Scripts use its slots.
class ZImageEdit : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(bool readOnly READ isReadOnly WRITE setReadOnly)
    Q_PROPERTY(bool modified READ isModified WRITE setModified)
    Q_PROPERTY(bool focus READ hasImageFocus)
public:
    ZImageEdit(QWidget* padre, bool marco, Qt::Alignment alineacionBoton);
    ~ZImageEdit() override;

    /// Marks the menu entry of the current view mode.
    void ActualizaSeleccionAspecto();
    /// Shows a picture that was not made here: neither modified nor told. One that is not `entera` stands for what is
    /// too large to be shown: it can be replaced, but neither copied nor changed.
    void SetImagen(const QImage& imagen, bool entera = true);

    bool isModified() const { return m_bModificada; }
    void setModified(bool modificada) { m_bModificada = modificada; }
    bool hasImageFocus() const;

    ZImageWidget* m_pImageWidget;
    QImage m_imagen;
    int m_nAspecto = 2; ///< EMIAspectoDibujoGeneric
    bool m_bModificada = false;

signals:
    /// After every change that was made here, by a person or by a script.
    void imageChanged();

protected slots:
    void onEscalarImagen(QAction* pAction);
    void onEditarImagen();
    void onCortarImagen();
    void onCopiarImagen();
    void onPegarImagen();

public slots:
    void onStartCamera() { StartCamera(QByteArray()); }
    void onStartCamera(QAction* pAction);
    void onStopCamera();
    void onHacerfoto();
    void onFotoCapturada(int nId, QImage imgPreview);
    void onFotoGuardada(int nId, QString szFileName);
    void onFotoError(int nId, QCameraImageCapture::Error nError, QString szErrorString);
    void onSelectExposure(QAction* pAction);
    void onSetExposureCompensation(int nExpo);
    void onSelectFlash(QAction* pAction);
    int viewMode() { return m_nAspecto; }
    void setViewMode(int nMode);
    /// A copy that the widget owns; null for what is too large.
    QObject* image();
    void setImage(ZCImagen* pImage);
    void editDialog() { onEditarImagen(); }
    void cut() { onCortarImagen(); }
    void copy() { onCopiarImagen(); }
    void paste() { onPegarImagen(); }
    bool canPaste();
    bool isCameraActive() { return !m_camara.isNull(); }
    void startDefaultCamera() { StartCamera(QByteArray()); }
    /// The camera with this device name; empty for the default one.
    void startCamera(QByteArray baDeviceName) { StartCamera(baDeviceName); }
    void stopCamera() { onStopCamera(); }
    void takePicture() { onHacerfoto(); }

    void setReadOnly(bool soloLectura) override;

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override;
    void onPressBrowser() override { onEditarImagen(); }

private:
    void CreaAcciones();
    void Repinta();
    void Cambia(const QImage& imagen);
    bool EsEditable() const { return !isReadOnly() && isEnabled(); }

    void CreaAccionesCamara();
    void StartCamera(const QByteArray& device);
    void CreateCameraToolBar();
    QMenu* CreateMenuExposure();
    QMenu* CreateMenuFlash();
    void DeleteCamera();

    bool m_entera = true; ///< `m_imagen` is the picture itself
    QActionGroup* m_escalas = nullptr;
    QAction* m_editar = nullptr;
    QAction* m_cortar = nullptr;
    QAction* m_copiar = nullptr;
    QAction* m_pegar = nullptr;

    // Null but in camera mode
    QPointer<QCamera> m_camara;
    QPointer<QToolBar> m_barraCamara;
    QPointer<QCameraViewfinder> m_visor;
    QPointer<QCameraImageCapture> m_captura;
    int m_foto = -1; ///< the number of the picture that was asked for
};
