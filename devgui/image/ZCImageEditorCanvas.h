#pragma once

#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjeto.h"

#include <QPen>
#include <QPointer>
#include <QScrollArea>
#include <QWidget>

#include <functional>

class QRubberBand;
class ZCImageEditorDeshacer;

/// A picture, magnified, on which people draw. A stroke belongs to the button that has begun it, until that is
/// released; nothing else draws meanwhile, and every command ends it first. See-through pixels show a chequered ground.
class ZCImageEditorCanvas : public QWidget
{
    Q_OBJECT
public:
    enum ETool { toolLapiz = 0, toolPincel, toolRelleno, toolGoma, toolCuentagotas, toolRectangulo, toolLupa };

    explicit ZCImageEditorCanvas(QWidget* parent);
    ~ZCImageEditorCanvas() override;

    void changeToTool(int tool);
    // A picture with a palette only takes colours of it, and says so.
    void setColorDraw1(const QColor&);
    void setColorDraw2(const QColor&);
    const QColor& getColorDraw1() const { return m_color1; }
    const QColor& getColorDraw2() const { return m_color2; }
    bool TieneTransparencia() const { return m_imagen->TieneTransparencia(); }
    bool TienePaleta() const { return m_imagen->TienePaleta(); }
    int BuscaColorEnPaleta(unsigned int argb) const { return m_imagen->GetPaleta().indexOf(argb); }

    /// Says so when it is locked.
    bool SePuedePintar() const;
    bool importarImage(const QString& path);
    bool exportarImage(const QString& path);
    /// Not taken over. It begins without a history, also when it is the same one with other contents.
    void setImage(ZCImagen*);
    ZCImagen* GetImagen() const { return m_imagen; }
    void rotar(double angle, bool recordUndo);
    void mirrorHorizontal(bool recordUndo);
    void mirrorVertical(bool recordUndo);
    void setFormato(ZCImagen::EFormatoImagen);
    ZCImagen::EFormatoImagen getFormato() const { return m_imagen->getFormato(); }
    void setZoomFactor(int);
    int getZoomFactor() const { return m_zoom; }
    void setMaxZoom(int maximo) { m_zoomMaximo = maximo; }
    void showGrid(bool);
    void SetPen(const QPen& pluma) { m_pluma = pluma; }
    void ShowDlgPropImg();
    void Cortar();
    void Copiar();
    void Pegar();
    void UpdateImagen();

    ZCImageEditorDeshacer* GetDeshacer() const { return m_historia; }
    /// The picture in the format in which strokes leave all other pixels as they are.
    QImage& GetParaPintar();
    void PonImagen(const ZCImagen& imagen) { *m_imagen = imagen; }
    bool HayTrazo() const { return m_trazo.boton != Qt::NoButton; }
    void TerminaTrazo();
    /// Takes back what it has drawn.
    void AbandonaTrazo();

    /// Asks for another size or format. Calls the function before it changes the picture.
    using DialogoPropiedades = void (*)(ZCImagen*, QWidget* parent, const std::function<void()>& antes);
    static DialogoPropiedades m_dialogoPropiedades;

    bool m_modificada = false;
    /// When set, its edit lock is asked for before each change.
    QPointer<ZCMapObjeto> m_pMapObjeto;

signals:
    void toolChanged(int nTool);
    void colorDraw1Changed(QColor color1);
    void colorDraw2Changed(QColor color2);
    void zoomChanged(int nZoomFactor);
    void showGridEnabled(bool bShowGrid);

protected:
    void mousePressEvent(QMouseEvent*) override;
    void mouseReleaseEvent(QMouseEvent*) override;
    void mouseDoubleClickEvent(QMouseEvent*) override;
    void mouseMoveEvent(QMouseEvent*) override;
    void paintEvent(QPaintEvent*) override;

private:
    struct Trazo
    {
        Qt::MouseButton boton = Qt::NoButton;
        int tool = 0;
        QPoint inicio; ///< in the widget
        QPoint ultimo;
    };

    bool EstaEnPaleta(const QColor&);
    QColor GetColorTrazo() const;
    QPoint GetPosSinZoom(const QPoint& p) const { return QPoint(p.x() / m_zoom, p.y() / m_zoom); }
    QRect GetRectSinZoom(const QRect&) const;
    void AjustaTamano();
    void UpdateBackground();
    void Coge(const QPoint&, Qt::MouseButton);
    void Amplia(const QPoint&, Qt::MouseButton);
    void DrawPoint(const QPoint&);
    void DrawLine(const QPoint& desde, const QPoint& hasta);
    void SetImageArea(const QPoint&, const QColor&);
    void SetImageRect(const QRect&, const QColor&);

    ZCImagen m_propia; ///< until another one is set
    ZCImagen* m_imagen = &m_propia;
    QColor m_color1, m_color2;
    int m_zoom = 1;
    int m_zoomMaximo = -1;
    int m_tool = 0;
    int m_toolAnterior = 0; ///< of the colour picker
    bool m_rejilla = true;
    QPen m_pluma;
    Trazo m_trazo;
    QRubberBand* m_banda = nullptr;
    QScrollArea* m_zona;
    ZCImageEditorDeshacer* m_historia;
};

/// The canvas with its scroll bars, and all that others ask of it.
class ZCImageEditorScrollArea : public QScrollArea
{
    Q_OBJECT
public:
    explicit ZCImageEditorScrollArea(QWidget* parent);

    ZCImageEditorCanvas* GetCanvas() const { return m_lienzo; }
    void setColorDraw1(const QColor& color) { m_lienzo->setColorDraw1(color); }
    void setColorDraw2(const QColor& color) { m_lienzo->setColorDraw2(color); }
    QColor getColorDraw1() const { return m_lienzo->getColorDraw1(); }
    QColor getColorDraw2() const { return m_lienzo->getColorDraw2(); }
    bool tieneTransparencia() const { return m_lienzo->TieneTransparencia(); }
    bool tienePaleta() const { return m_lienzo->TienePaleta(); }
    void changeToTool(int tool) { m_lienzo->changeToTool(tool); }
    bool importarImage(const QString& path) { return m_lienzo->importarImage(path); }
    bool exportarImage(const QString& path) { return m_lienzo->exportarImage(path); }
    void SetImagen(ZCImagen* imagen) { m_lienzo->setImage(imagen); }
    ZCImagen* GetImagen() const { return m_lienzo->GetImagen(); }
    void SetImagenModified(bool modificada) { m_lienzo->m_modificada = modificada; }
    bool IsImagenModified() const { return m_lienzo->m_modificada; }
    void girar90Left() const { m_lienzo->rotar(-90, true); }
    void girar90Right() const { m_lienzo->rotar(90, true); }
    void girar(double angle) const { m_lienzo->rotar(angle, true); }
    void mirrorVertical() { m_lienzo->mirrorVertical(true); }
    void mirrorHorizontal() { m_lienzo->mirrorHorizontal(true); }
    void setFormato(ZCImagen::EFormatoImagen formato) { m_lienzo->setFormato(formato); }
    ZCImagen::EFormatoImagen getFormato() const { return m_lienzo->getFormato(); }
    void setZoomFactor(int zoom) { m_lienzo->setZoomFactor(zoom); }
    int getZoomFactor() const { return m_lienzo->getZoomFactor(); }
    void setMaxZoom(int zoom) { m_lienzo->setMaxZoom(zoom); }

public slots:
    void Cortar() { m_lienzo->Cortar(); }
    void Copiar() { m_lienzo->Copiar(); }
    void Pegar() { m_lienzo->Pegar(); }

signals:
    void toolChanged(int nTool);
    void colorDraw1Changed(QColor color1);
    void colorDraw2Changed(QColor color2);
    void zoomChanged(int nZoomFactor);
    void showGridEnabled(bool bShowGrid);

private:
    ZCImageEditorCanvas* m_lienzo;
};
