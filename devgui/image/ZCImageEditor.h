#pragma once

#include <QMainWindow>

class QAction;
class QImage;
class ZCImagen;
class ZImageWidget;

/// Window in which a picture is exchanged, turned and mirrored.
class ZCImageEditor : public QMainWindow
{
    Q_OBJECT
public:
    explicit ZCImageEditor(QWidget* padre = nullptr);

    /// Edits a picture that stays the caller's.
    void SetImagenExterna(ZCImagen* imagen);
    ZCImagen* GetImagen() const { return m_imagenActual; }
    bool IsImagenModified() const { return m_modificada; }

    /// An upright picture; null, after a message, when the file has none.
    static QImage LeeFichero(const QString& ruta);

protected slots:
    void onImportarImage();
    void onExportarImage();
    void OnCortar();
    void OnCopiar();
    void OnPegar();

private:
    void CreaAcciones();
    void Cambia(const QImage& imagen);
    void Gira(int grados);
    void ActualizaAcciones();

    static QString m_szLastPath;

    ZImageWidget* m_vista;
    ZCImagen* m_imagenActual = nullptr;
    bool m_modificada = false;
    QList<QAction*> m_deImagen; ///< those that need a picture
    QAction* m_pegar = nullptr;
};
