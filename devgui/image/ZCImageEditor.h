#pragma once

#include "devgui/image/ZCImageEditorCanvas.h"

#include <QMainWindow>

#include <array>

class QActionGroup;
class QComboBox;
class ZCAction;
class ZCPaletaWidget;
class ZCSelectorImagenes;
class ZCToolButtonMenu;

/// Window in which a picture is drawn: tools, colours and pens at the left, everything else at the top. Its keys win
/// over those of the program while the keyboard is in it.
class ZCImageEditor : public QMainWindow
{
    Q_OBJECT
public:
    explicit ZCImageEditor(QWidget* padre = nullptr);
    ~ZCImageEditor() override;

    /// Edits a picture that stays the caller's; an empty one becomes a see-through square.
    void SetImagenExterna(ZCImagen* imagen);
    /// Edits a picture that it takes over.
    void SetImagenInterna(ZCImagen* imagen);
    ZCImagen* GetImagen() const { return m_zona->GetImagen(); }
    ZCImageEditorScrollArea* GetScrollArea() const { return m_zona; }
    bool IsImagenModified() const { return m_zona->IsImagenModified(); }
    /// The drawing to which the picture belongs: its lock is asked for, and it is marked when the picture changes.
    void SetMapObjeto(ZCMapObjeto* dibujo) { m_zona->GetCanvas()->m_pMapObjeto = dibujo; }

    /// An upright picture; null, after a message, when the file has none.
    static QImage LeeFichero(const QString& ruta);

protected slots:
    void ChangeToTool(QAction*);
    void onToolChanged(int nTool);
    void onPaletaColorLeft() { PideColor(0); }
    void onPaletaColorRight() { PideColor(1); }
    void onTransparenteColorLeft() { setColorDraw(0, QColor(0, 0, 0, 0)); }
    void onTransparenteColorRight() { setColorDraw(1, QColor(0, 0, 0, 0)); }
    void onAmpliarZoom() { setZoomFactor(m_zona->getZoomFactor() + 1); }
    void onReducirZoom() { setZoomFactor(m_zona->getZoomFactor() - 1); }
    void onZoomChanged(int nZoom) { setZoomFactor(nZoom + 1); }
    void UpdateZoom(int nZoom);
    void onShowGrid(bool bShowGrid);
    void onShowGridEnabled(bool bShowGrid);
    void onImportarImage();
    void onExportarImage();
    void onPropiedades();
    void setColorDraw1(QColor colorNew) { setColorDraw(0, colorNew); }
    void updateColorDraw1(QColor color) { MuestraColor(0, color); }
    void setColorDraw2(QColor colorNew) { setColorDraw(1, colorNew); }
    void updateColorDraw2(QColor color) { MuestraColor(1, color); }
    void OnCortar();
    void OnCopiar();
    void OnPegar();
    void UpdateUserInterface();
    void OnMapObjetoModified();

protected:
    bool event(QEvent*) override;

private:
    /// One of the two colours.
    struct Color
    {
        ZCToolButtonMenu* boton = nullptr;
        QAction* elegir = nullptr;
        QAction* transparente = nullptr;
    };
    /// The pens of a tool.
    struct Formas
    {
        QList<QPen> plumas;
        ZCSelectorImagenes* selector = nullptr;
        QAction* accion = nullptr;
    };

    void setZoomFactor(int);
    QColor GetColorPorDefecto(int cual) const;
    QColor GetColor(int cual) const { return cual == 0 ? m_zona->getColorDraw1() : m_zona->getColorDraw2(); }
    void setColorDraw(int cual, const QColor&);
    void MuestraColor(int cual, const QColor&);
    void PideColor(int cual);
    void MuestraPaletaImagen(int cual);
    void CompruebaColorDraw();
    void UpdateFormas(int tool);

    void createActionsAndToolbar();
    ZCAction* CreaAccion(const QString& texto, int icono, const QKeySequence& tecla, const std::function<void()>& hace);
    void creaActionsTools(QToolBar*);
    void creaActionsColors(QToolBar*);
    void creaActionsFormas(QToolBar*);
    void creaActionsZoom(QToolBar*);

    static constexpr int ZoomMaximo = 16;
    static QString m_szLastPath;

    ZCImageEditorScrollArea* m_zona;
    std::unique_ptr<ZCImagen> m_propia;
    QActionGroup* m_tools = nullptr;
    std::array<Color, 2> m_colores;
    std::array<Formas, 7> m_formas; ///< by tool
    QList<QColor> m_coloresPaleta;
    QPointer<ZCPaletaWidget> m_paleta;
    QComboBox* m_zoom = nullptr;
    ZCAction* m_ampliar = nullptr;
    ZCAction* m_reducir = nullptr;
    ZCAction* m_rejilla = nullptr;
    QList<QAction*> m_conTecla;
};
