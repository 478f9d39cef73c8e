#pragma once

#include <QFrame>
#include <QKeySequence>
#include <QPointer>

class QHBoxLayout;
class QMenu;
class QToolButton;

/// A frame around one editing widget, with a button that opens something to choose from and a button with a menu. F4
/// presses the first, Alt+Down opens the menu; Tab skips both. Around a line edit or a spin box the frame is that of
/// the field, and the buttons lie inside it.
class ZAbstractBrowser : public QFrame
{
    Q_OBJECT
    Q_PROPERTY(bool readOnly READ isReadOnly WRITE setReadOnly)
public:
    /// After `SetCaptureAndSendTabs` the frame gets an event of one of these types when the keyboard focus comes to or
    /// leaves its editor, as it never has the focus itself.
    enum EEventoFoco { EventoFocoEntra = 1001, EventoFocoSale = 1002 };

    explicit ZAbstractBrowser(QWidget* pParent = nullptr);

    /// Takes the widget over. With `bEspacioPulsa` Space and a double click in it press the button, for widgets in
    /// which nobody writes.
    void SetWidget(QWidget* pWidget, bool bEspacioPulsa);
    QWidget* GetWidget() const { return m_pWidget; }

    void ShowButton(bool bShow);
    void SetIcono(const QIcon& icono);
    /// `Qt::AlignLeft` or `Qt::AlignRight` of the widget.
    void SetAlignBoton(Qt::Alignment alineacion);
    /// The key that presses the button.
    void SetTeclaAceleradora(const QKeySequence& tecla);

    /// Not taken over.
    void SetMenu(QMenu* pMenu);
    QMenu* GetMenu() const;
    void ShowBotonMenu(bool bShow);
    void SetAlignBotonMenu(Qt::Alignment alineacion);
    void setBotonMenuReadOnly(bool bReadOnly);

    /// For an editor in a cell: Tab and Backtab go to this frame first, where the cell's delegate listens.
    virtual void SetCaptureAndSendTabs();
    /// The widget grows in both directions.
    void setSizePolicyFullExpanding();
    /// Places a dialog or pop-up at this editor.
    void PosicionaVentanaRespectoPadre(QWidget* pVentana) const;

    bool isReadOnly() const { return m_bReadOnly; }

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

public slots:
    /// Empties the hosted widget, when it knows how.
    void clear();
    /// Also of the hosted widget, when it can be read-only.
    virtual void setReadOnly(bool bReadOnly);

protected:
    /// Run by the button.
    virtual void onPressBrowser() {}

    void PulsaBoton();
    bool eventFilter(QObject* pObject, QEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;

public:
    /// The widget stands at position 0 unless a button is aligned left; further widgets go in at position 1.
    QHBoxLayout* m_pLayout;
    QToolButton* m_pBoton;
    QToolButton* m_pBotonMenu;

protected:
    QPointer<QWidget> m_pWidget;

private:
    QWidget* WidgetConFoco() const;
    void ColocaBotones();
    void PonMarco(bool bMarco);
    QSize ConAltoDeCampo(const QSize& size) const;

    Qt::Alignment m_alineacionBoton = Qt::AlignRight;
    Qt::Alignment m_alineacionMenu = Qt::AlignRight;
    QKeySequence m_tecla;
    bool m_bEspacioPulsa = false;
    bool m_bCapturaTabs = false;
    bool m_bReadOnly = false;
    bool m_bMarco = false;
};
