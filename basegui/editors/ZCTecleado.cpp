#include "basegui/editors/ZCTecleado.h"

#include "basegui/drawing/Lineas.h"
#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/ZAbstractBrowser.h"

#include <QEvent>
#include <QLabel>
#include <QLineEdit>
#include <QPainter>
#include <QPointer>

static const QWidget* SinMarco(const QWidget* widget)
{
    while (const auto* marco = qobject_cast<const ZAbstractBrowser*>(widget)) {
        if (dynamic_cast<const ZCTecleado*>(marco) || !marco->GetWidget())
            break;
        widget = marco->GetWidget();
    }
    return widget;
}

namespace {

/// The reason, over whatever lies beside the editor. It follows the editor while that is in sight.
class CartelMotivo : public QLabel
{
public:
    CartelMotivo(QWidget* sitio, QWidget* editor) : QLabel(sitio), m_editor(editor)
    {
        setAttribute(Qt::WA_TransparentForMouseEvents);
        setWordWrap(true);
        setMargin(4);
        QPalette colores(palette());
        colores.setColor(QPalette::Window, colores.color(QPalette::ToolTipBase));
        colores.setColor(QPalette::WindowText, colores.color(QPalette::ToolTipText));
        setPalette(colores);
        setAutoFillBackground(true);
        editor->installEventFilter(this);
        // Of an editor with a line inside, only that is painted anew while somebody types.
        if (auto* linea = editor->findChild<QLineEdit*>())
            linea->installEventFilter(this);
        connect(editor, &QObject::destroyed, this, &QObject::deleteLater);
    }

    void Actualiza()
    {
        const QString motivo =
            m_editor && m_editor->isVisible() && m_editor->isEnabled() ? ZCTecleado::MotivoDe(m_editor) : QString();
        if (m_editor)
            m_editor->setAccessibleDescription(motivo);
        if (motivo.isEmpty()) {
            hide();
            return;
        }
        setText(motivo);
        const int ancho = fontMetrics().horizontalAdvance(motivo) + 2 * margin() + 2;
        const QRect editor(m_editor->mapTo(parentWidget(), QPoint()), m_editor->size());
        resize(qMin(ancho, parentWidget()->width()), 0);
        resize(width(), heightForWidth(width()));
        move(Sitio(editor));
        show();
        raise();
    }

private:
    /// Below while people write there, else where it covers nothing in which they may write next.
    QPoint Sitio(const QRect& editor) const
    {
        const auto* suya = qobject_cast<const QLineEdit*>(m_editor);
        const QLineEdit* linea = suya ? suya : m_editor->findChild<QLineEdit*>();
        const int flechas = 2 * editor.height();
        const int libre = editor.width() - flechas - (linea ? fontMetrics().horizontalAdvance(linea->text()) : 0);
        const int medio = editor.center().y() - height() / 2;
        const QPoint debajo(editor.left(), editor.bottom() + 1), encima(editor.left(), editor.top() - height());
        // Beside it there may be no room, above and below it moves aside.
        const auto cabe = [this](int y) { return y >= 0 && y + height() <= parentWidget()->height(); };
        QPoint sitio = cabe(debajo.y()) ? debajo : encima;
        if (!m_editor->hasFocus()) {
            const QPoint dentro(editor.right() - flechas / 2 - width(), medio), detras(editor.right() + 4, medio);
            if (parentWidget()->rect().contains(QRect(detras, size())))
                sitio = detras;
            else if (width() < libre)
                sitio = dentro;
            else if (cabe(encima.y()))
                sitio = encima;
        }
        return QPoint(qBound(0, sitio.x(), qMax(0, parentWidget()->width() - width())), qMax(0, sitio.y()));
    }

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override
    {
        switch (evento->type()) {
        case QEvent::Hide: hide(); break;
        case QEvent::Paint:
        case QEvent::Move:
        case QEvent::Resize:
            // Once it has been painted: what stands there may be another text.
            if (!isHidden() && !std::exchange(m_pendiente, true))
                QMetaObject::invokeMethod(
                    this,
                    [this] {
                        m_pendiente = false;
                        if (!isHidden())
                            Actualiza();
                    },
                    Qt::QueuedConnection);
            break;
        default: break;
        }
        return QLabel::eventFilter(objeto, evento);
    }

    void paintEvent(QPaintEvent* evento) override
    {
        QLabel::paintEvent(evento);
        QPainter pintor(this);
        PintaRecuadro(&pintor, rect(), ZCTonos::Error(palette()));
    }

private:
    const QPointer<QWidget> m_editor;
    bool m_pendiente = false;
};

} // namespace

QString ZCTecleado::MotivoDe(const QWidget* widget)
{
    const auto* editor = dynamic_cast<const ZCTecleado*>(SinMarco(widget));
    return editor ? editor->GetMotivo() : QString();
}

void ZCTecleado::MuestraMotivo(QWidget* widget)
{
    auto* editor = const_cast<QWidget*>(SinMarco(widget));
    if (MotivoDe(editor).isEmpty())
        return;
    // The nearest widget around it that has room.
    QWidget* sitio = editor->parentWidget();
    while (sitio && !sitio->isWindow() && sitio->height() < 4 * editor->height())
        sitio = sitio->parentWidget();
    if (!sitio)
        return;
    static const char* const propiedad = "cartelMotivo";
    auto* cartel = static_cast<CartelMotivo*>(editor->property(propiedad).value<void*>());
    if (!cartel) {
        cartel = new CartelMotivo(sitio, editor);
        editor->setProperty(propiedad, QVariant::fromValue<void*>(cartel));
    }
    cartel->Actualiza();
}
