#pragma once

#include <QFrame>
#include <QPointer>

class QHBoxLayout;
class QPushButton;
class QSizeGrip;
class QVBoxLayout;

/// A frame that pops up at a widget, its parent, and holds an editor. Accept takes what was edited; Cancel, Escape and
/// a click outside leave things as they were.
class ZCEditorPopup : public QFrame
{
    Q_OBJECT
public:
    explicit ZCEditorPopup(QWidget* pAncla);

    /// Takes the editor over.
    void setEditor(QWidget* pEditor);
    QWidget* getEditor() const { return m_pEditor; }
    void SetVerBotones(bool bVer);
    void SetSizeGripEnabled(bool bEnabled);
    /// This widget keeps the keyboard while the pop-up is open: all keys go to it. Null gives them to the editor.
    void SetWidgetMantenerFoco(QWidget* pWidget);

    /// Showing it puts it below its parent, or above when there is no room.
    void setVisible(bool bVisible) override;

public slots:
    void onClickAceptar();
    void onClickCancelar();

signals:
    void accepted();
    void rejected();

protected:
    virtual void onAceptar() {}
    virtual void onCancelar() {}

    bool eventFilter(QObject* pObject, QEvent* pEvent) override;
    void keyPressEvent(QKeyEvent* pEvent) override;
    bool focusNextPrevChild(bool bSiguiente) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void hideEvent(QHideEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;

private:
    QPointer<QWidget> m_pEditor;
    QPointer<QWidget> m_pMantenerFoco;
    QVBoxLayout* m_pLayout;
    QWidget* m_pPie;
    QPushButton* m_pBotonAceptar;
    QPushButton* m_pBotonCancelar;
    QSizeGrip* m_pSizeGrip;
    bool m_bVerBotones = true;
    bool m_bDecidido = true;
};
