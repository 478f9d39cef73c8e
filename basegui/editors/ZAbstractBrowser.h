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

    explicit ZAbstractBrowser(QWidget* parent = nullptr);

    /// Takes the widget over. With `espacioPulsa` Space and a double click in it press the button, for widgets in
    /// which nobody writes.
    void SetWidget(QWidget* widget, bool espacioPulsa);
    QWidget* GetWidget() const { return m_widget; }

    void ShowButton(bool show);
    void SetIcono(const QIcon& icono);
    /// `Qt::AlignLeft` or `Qt::AlignRight` of the widget.
    void SetAlignBoton(Qt::Alignment alineacion);
    /// The key that presses the button.
    void SetTeclaAceleradora(const QKeySequence& tecla);

    /// Not taken over.
    void SetMenu(QMenu* menu);
    QMenu* GetMenu() const;
    void ShowBotonMenu(bool show);
    void SetAlignBotonMenu(Qt::Alignment alineacion);
    void setBotonMenuReadOnly(bool readOnly);

    /// For an editor in a cell: Tab and Backtab go to this frame first, where the cell's delegate listens.
    virtual void SetCaptureAndSendTabs();
    /// The widget grows in both directions.
    void setSizePolicyFullExpanding();
    /// Places a dialog or pop-up at this editor.
    void PosicionaVentanaRespectoPadre(QWidget* ventana) const;

    bool isReadOnly() const { return m_readOnly; }

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

public slots:
    /// Empties the hosted widget, when it knows how.
    void clear();
    /// Also of the hosted widget, when it can be read-only.
    virtual void setReadOnly(bool readOnly);

protected:
    /// Run by the button.
    virtual void onPressBrowser() {}

    void PulsaBoton();
    bool eventFilter(QObject* object, QEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void paintEvent(QPaintEvent* event) override;

public:
    /// The widget stands at position 0 unless a button is aligned left; further widgets go in at position 1.
    QHBoxLayout* m_pLayout;
    QToolButton* m_boton;
    QToolButton* m_botonMenu;

protected:
    QPointer<QWidget> m_widget;

private:
    QWidget* WidgetConFoco() const;
    void ColocaBotones();
    void PonMarco(bool marco);
    QSize ConAltoDeCampo(const QSize& size) const;

    Qt::Alignment m_alineacionBoton = Qt::AlignRight;
    Qt::Alignment m_alineacionMenu = Qt::AlignRight;
    QKeySequence m_tecla;
    bool m_espacioPulsa = false;
    bool m_capturaTabs = false;
    bool m_readOnly = false;
    bool m_marco = false;
};
