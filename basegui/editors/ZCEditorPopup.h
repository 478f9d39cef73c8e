#pragma once

#include <QFrame>
#include <QPointer>

class QHBoxLayout;
class QPushButton;
class QSizeGrip;
class QVBoxLayout;

/// A frame that pops up at a widget, its parent, and holds an editor. Accept takes what was edited, and so does a click
/// outside when it has buttons; Cancel and Escape leave things as they were.
class ZCEditorPopup : public QFrame
{
    Q_OBJECT
public:
    explicit ZCEditorPopup(QWidget* ancla);

    /// Takes the editor over.
    void setEditor(QWidget* editor);
    QWidget* getEditor() const { return m_editor; }
    void SetVerBotones(bool ver);
    void SetSizeGripEnabled(bool enabled);
    /// This widget keeps the keyboard while the pop-up is open: all keys go to it. Null gives them to the editor.
    void SetWidgetMantenerFoco(QWidget* widget);

    /// Showing it puts it below its parent, or above when there is no room.
    void setVisible(bool visible) override;

public slots:
    void onClickAceptar();
    void onClickCancelar();

signals:
    void accepted();
    void rejected();

protected:
    virtual void onAceptar() {}
    virtual void onCancelar() {}

    bool eventFilter(QObject* object, QEvent* event) override;
    bool event(QEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    bool focusNextPrevChild(bool siguiente) override;
    void mousePressEvent(QMouseEvent* event) override;
    void hideEvent(QHideEvent* event) override;
    void paintEvent(QPaintEvent* event) override;

private:
    QPointer<QWidget> m_editor;
    QPointer<QWidget> m_mantenerFoco;
    QVBoxLayout* m_pLayout;
    QWidget* m_pie;
    QPushButton* m_pBotonAceptar;
    QPushButton* m_botonCancelar;
    QSizeGrip* m_sizeGrip;
    bool m_verBotones = true;
    bool m_decidido = true;
    bool m_dandoTecla = false; ///< `m_mantenerFoco` has it, and may hand it on to the editor
};
