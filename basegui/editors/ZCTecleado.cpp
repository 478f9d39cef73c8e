#include "basegui/editors/ZCTecleado.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/drawing/Lineas.h"
#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/ZAbstractBrowser.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QPainter>
#include <QPointer>

#include <algorithm>

// Goes down through nested frames to the editor inside. It stops at a frame that is itself a
// ZCTecleado, which answers for itself, and at one without a widget. Null comes back as null, so
// MotivoDe and AvisoDe give an empty text for it.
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

/// The reason or the note, over whatever lies beside the editor. It follows the editor while that is in sight.
class CartelMotivo : public QLabel, public ZCAccesible
{
public:
    CartelMotivo(QWidget* sitio, QWidget* editor) : QLabel(sitio), m_editor(editor)
    {
        // The label may lie over other fields or over the empty part of its own editor, so clicks
        // must go through to them.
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
        // The label is a child of the surrounding widget, not of the editor, and would outlive it
        // without this.
        connect(editor, &QObject::destroyed, this, &QObject::deleteLater);
        connect(qApp, &QApplication::focusChanged, this, &CartelMotivo::FocoCambiado);
    }

    QAccessible::Role RolAccesible() const override { return QAccessible::Notification; }
    QString ValorAccesible() const override { return text(); }

    /// Screen readers say it each time.
    void Avisa()
    {
        const bool visible = isVisible();
        m_escritoEnOtro = false;
        Actualiza();
        // A label that was hidden is announced by show(). One that stays visible gets no such
        // event from Qt, so it is sent by hand.
        if (visible && isVisible()) {
            QAccessibleEvent aviso(this, QAccessible::ObjectShow);
            QAccessible::updateAccessibility(&aviso);
        }
    }

    // Reads the text anew, then sizes, places and shows the label, or hides it when there is
    // nothing to say. A reason goes before a note, which is asked for only when there is no
    // reason.
    void Actualiza()
    {
        const bool visible = m_editor && m_editor->isVisible() && m_editor->isEnabled();
        QString motivo = visible ? ZCTecleado::MotivoDe(m_editor) : QString();
        m_esAviso = motivo.isEmpty();
        if (visible && m_esAviso)
            motivo = ZCTecleado::AvisoDe(m_editor);
        if (m_editor && m_editor->accessibleDescription() != motivo)
            m_editor->setAccessibleDescription(motivo);
        if (motivo.isEmpty()) {
            hide();
            return;
        }
        if (text() != motivo) {
            setText(motivo);
            setAccessibleName(motivo);
        }
        const int ancho = fontMetrics().horizontalAdvance(motivo) + 2 * margin() + 2;
        const QRect editor(m_editor->mapTo(parentWidget(), QPoint()), m_editor->size());
        // The width is that of one line at most, cut to the parent; the text then wraps and the
        // height follows from the width. Sitio reckons with the final size, so this comes before
        // the move.
        resize(qMin(ancho, parentWidget()->width()), 0);
        resize(width(), heightForWidth(width()));
        move(Sitio(editor));
        show();
        raise();
        // The others make way for the one where people write.
        if (m_editor->hasFocus())
            for (CartelMotivo* otro : GetOtros())
                if (otro->geometry().intersects(geometry()))
                    otro->Actualiza();
    }

private:
    /// The keyboard goes from one widget to another.
    void FocoCambiado(const QWidget*, QWidget* ahora)
    {
        if (m_conTeclado)
            m_conTeclado->removeEventFilter(this);
        m_conTeclado = nullptr;
        if (isHidden())
            return;
        // A cell that has been left cannot have the keyboard, and goes with its row.
        if (std::exchange(m_escritoEnOtro, false) && m_esAviso && m_editor && m_editor->focusPolicy() != Qt::NoFocus) {
            hide();
            return;
        }
        if (ahora && ahora != m_editor) {
            m_conTeclado = ahora;
            ahora->installEventFilter(this);
        }
        ActualizaLuego();
    }

    void ActualizaLuego()
    {
        // Many events before the queue runs make one update. A hidden label returns before the
        // mark is set, so the mark is set only when a call is queued to clear it.
        if (isHidden() || std::exchange(m_pendiente, true))
            return;
        QMetaObject::invokeMethod(
            this,
            [this] {
                m_pendiente = false;
                if (!isHidden())
                    Actualiza();
            },
            Qt::QueuedConnection);
    }

    /// Below while people write there, else where it covers nothing in which they may write next, nor another reason;
    /// never where they write now.
    QPoint Sitio(const QRect& editor) const
    {
        const auto* suya = qobject_cast<const QLineEdit*>(m_editor);
        const QLineEdit* linea = suya ? suya : m_editor->findChild<QLineEdit*>();
        const int flechas = 2 * editor.height();
        // Room left in the editor beside its text and a strip for buttons. With 200 wide, 20 high
        // and a text of 60, it is 200 - 40 - 60 = 100, so a label 90 wide goes inside.
        const int libre = editor.width() - flechas - (linea ? fontMetrics().horizontalAdvance(linea->text()) : 0);
        const int medio = editor.center().y() - height() / 2;
        const QRect todo = parentWidget()->rect();
        // Beside it there may be no room, above and below it moves aside.
        const int x = qBound(0, editor.left(), qMax(0, todo.width() - width()));
        const QPoint debajo(x, editor.bottom() + 1), encima(x, editor.top() - height());
        QVector<QPoint> sitios{debajo, encima};
        if (!m_editor->hasFocus()) {
            sitios = {QPoint(editor.right() + 4, medio), encima, debajo};
            // There it covers no button, such as the one that looks for somebody else.
            const bool aLaDerecha = linea && linea->alignment() & Qt::AlignRight;
            if (width() < libre)
                sitios.prepend({aLaDerecha ? editor.left() + 4 : editor.right() - flechas / 2 - width(), medio});
        }
        const auto noCabe = [&](const QPoint& sitio) { return !todo.contains(QRect(sitio, size())); };
        const QWidget* foco = QApplication::focusWidget();
        // The field with the keyboard, in the parent's coordinates. It is null when that is the
        // editor itself, something around it such as a table, or in another window; a null
        // rectangle intersects nothing, so no place is then refused for it.
        const QRect escrito = foco && foco != m_editor && foco->window() == window() && !foco->isAncestorOf(m_editor)
                                  ? QRect(parentWidget()->mapFromGlobal(foco->mapToGlobal(QPoint())), foco->size())
                                  : QRect();
        const auto estorba = [&](const QPoint& sitio) { return escrito.intersects(QRect(sitio, size())); };
        if (!escrito.isNull()) // as near as that leaves room
            sitios.append({x, escrito.bottom() + 1});
        sitios += {QPoint(x, todo.bottom() + 1 - height()), QPoint(x, 0)};
        sitios.erase(std::remove_if(sitios.begin(), sitios.end(), noCabe), sitios.end());
        // Places over the field with the keyboard go only if another one remains, else the list
        // would be empty.
        if (!std::all_of(sitios.cbegin(), sitios.cend(), estorba))
            sitios.erase(std::remove_if(sitios.begin(), sitios.end(), estorba), sitios.end());
        for (const QPoint& sitio : qAsConst(sitios))
            if (m_editor->hasFocus() || !Tapa(QRect(sitio, size())))
                return sitio;
        // Every place left covers another label, so the first is taken; if none fits in the
        // parent, the one above, moved down to the top edge if need be.
        return sitios.value(0, QPoint(x, qMax(0, encima.y())));
    }

    QList<CartelMotivo*> GetOtros() const
    {
        QList<CartelMotivo*> otros;
        // Only labels with the same parent are compared, as their geometries share its
        // coordinates. The class has no Q_OBJECT, hence the dynamic_cast.
        for (QObject* hijo : parentWidget()->children())
            if (auto* cartel = dynamic_cast<CartelMotivo*>(hijo); cartel && cartel != this && !cartel->isHidden())
                otros.append(cartel);
        return otros;
    }

    bool Tapa(const QRect& sitio) const
    {
        const QList<CartelMotivo*> otros = GetOtros();
        return std::any_of(otros.cbegin(), otros.cend(),
                           [&](const CartelMotivo* otro) { return otro->geometry().intersects(sitio); });
    }

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override
    {
        // Only takes note that something was typed there; false lets the key go on to its field.
        // FocoCambiado uses the mark when the keyboard moves on.
        if (objeto == m_conTeclado) {
            m_escritoEnOtro = m_escritoEnOtro || (evento->type() == QEvent::KeyPress &&
                                                  EscribeAlgo(static_cast<const QKeyEvent*>(evento)));
            return false;
        }
        switch (evento->type()) {
        case QEvent::Hide: hide(); break;
        case QEvent::Paint:
        case QEvent::Move:
        case QEvent::Resize: ActualizaLuego(); break; // once it has been painted: what stands there may be another text
        default: break;
        }
        return QLabel::eventFilter(objeto, evento);
    }

    void paintEvent(QPaintEvent* evento) override
    {
        QLabel::paintEvent(evento);
        QPainter pintor(this);
        PintaRecuadro(&pintor, rect(), m_esAviso ? ZCTonos::Aviso(palette()) : ZCTonos::Error(palette()));
    }

private:
    // Null once the editor is destroyed, while the label still waits for its deleteLater.
    const QPointer<QWidget> m_editor;
    QPointer<QWidget> m_conTeclado; ///< where people are, when that is another one
    bool m_escritoEnOtro = false;
    bool m_esAviso = false;
    bool m_pendiente = false;
};

/// Where the editor of a cell has been.
class CeldaDejada : public QWidget, public ZCTecleado
{
public:
    CeldaDejada(const QWidget* editor, const QString& aviso) : QWidget(editor->parentWidget()), m_aviso(aviso)
    {
        setAttribute(Qt::WA_TransparentForMouseEvents);
        setGeometry(editor->geometry());
        show();
    }
    QString GetMotivo() const override { return {}; }
    QString GetAviso() const override { return m_aviso; }

private:
    const QString m_aviso;
};

} // namespace

QString ZCTecleado::GetAviso() const { return {}; }

QString ZCTecleado::AvisoDe(const QWidget* widget)
{
    const auto* editor = dynamic_cast<const ZCTecleado*>(SinMarco(widget));
    return editor ? editor->GetAviso() : QString();
}

// The note is read and copied while the editor still lives. The new widget belongs to the editor's
// parent and goes with it, or sooner with `mientras`; its label follows it.
QWidget* ZCTecleado::DejaAviso(QWidget* editor, const QObject* mientras)
{
    const QString aviso = AvisoDe(editor);
    if (aviso.isEmpty())
        return nullptr;
    auto* celda = new CeldaDejada(editor, aviso);
    QObject::connect(mientras, &QObject::destroyed, celda, &QObject::deleteLater);
    MuestraMotivo(celda);
    return celda;
}

QString ZCTecleado::MotivoDe(const QWidget* widget)
{
    const auto* editor = dynamic_cast<const ZCTecleado*>(SinMarco(widget));
    return editor ? editor->GetMotivo() : QString();
}

void ZCTecleado::MuestraMotivo(QWidget* widget)
{
    auto* editor = const_cast<QWidget*>(SinMarco(widget));
    if (MotivoDe(editor).isEmpty() && AvisoDe(editor).isEmpty())
        return;
    // The nearest widget around it that has room.
    QWidget* sitio = editor->parentWidget();
    // A parent less than four times as high as the editor is passed over, up to the window: for an
    // editor 22 high it takes 88.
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
    cartel->Avisa();
}

// In an inactive window hasFocus() is false, but the window remembers its focus widget. That one
// is the end of the proxy chain, so the chain is followed before comparing.
bool SeEscribeEn(const QWidget* editor)
{
    const QWidget* conTeclado = editor;
    while (conTeclado->focusProxy())
        conTeclado = conTeclado->focusProxy();
    return editor->isActiveWindow() ? editor->hasFocus() : editor->window()->focusWidget() == conTeclado;
}

bool HaSalido(const QEvent* evento)
{
    if (!evento || evento->type() != QEvent::FocusOut)
        return true;
    const Qt::FocusReason razon = static_cast<const QFocusEvent*>(evento)->reason();
    return razon != Qt::PopupFocusReason && razon != Qt::MenuBarFocusReason && razon != Qt::ActiveWindowFocusReason;
}

// Judges the first character: "a" and a space count, Return and Ctrl+A do not.
bool EscribeAlgo(const QKeyEvent* tecla)
{
    return !tecla->text().isEmpty() && tecla->text().at(0).isPrint() &&
           !(tecla->modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier));
}

bool RecorreFilas(int tecla)
{
    return tecla == Qt::Key_Up || tecla == Qt::Key_Down || tecla == Qt::Key_PageUp || tecla == Qt::Key_PageDown;
}

bool VaAOtraFila(int tecla) { return RecorreFilas(tecla) || tecla == Qt::Key_Home || tecla == Qt::Key_End; }

// True of Shift+Down, false of Ctrl+Down.
bool PasaDeLargo(const QKeyEvent* tecla)
{
    return RecorreFilas(tecla->key()) && !(tecla->modifiers() & Qt::ControlModifier);
}

// Changes the event itself, so it must come before the editor handles the key. PasaDeLargo has to
// be asked earlier still: once Ctrl is gone, it takes the step for a key that goes on.
void PasoAPaso(QKeyEvent* tecla)
{
    if (RecorreFilas(tecla->key()))
        tecla->setModifiers(tecla->modifiers() & ~Qt::ControlModifier);
}

bool RechazaSinNumeros(QEvent* evento)
{
    if (evento->type() != QEvent::KeyPress && evento->type() != QEvent::ShortcutOverride)
        return false;
    const auto* tecla = static_cast<QKeyEvent*>(evento);
    // With Shift they come while Num Lock is on, too.
    if (tecla->modifiers() != Qt::KeypadModifier || EscribeAlgo(tecla) || tecla->key() == Qt::Key_Enter)
        return false;
    // ShortcutOverride comes before the KeyPress of the same key. Accepting it keeps the key from
    // setting off a shortcut; the beep waits for the KeyPress, so there is one per press.
    if (evento->type() == QEvent::KeyPress)
        QApplication::beep();
    evento->accept();
    return true;
}
