/*
 * Lets screen readers read widgets that paint themselves, and filters the accessibility events on
 * their way out. A factory wraps an object that is a `ZCAccesible` in an interface that asks it
 * for its value at the moment of reading, while `AvisaValorAccesible` announces that the value has
 * changed. Apart from that, `CallaTextosOcultos` puts one handler for the whole process before the
 * events: it drops hidden text and passes the rest to the handler found there earlier or, without
 * one, to Qt. The last functions give widgets the names that readers speak.
 */
#include "basegui/app/ZCAccesible.h"

#include <QAccessibleWidget>
#include <QComboBox>
#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>

#include <utility>

namespace {

class InterfazAccesible : public QAccessibleWidget
{
public:
    InterfazAccesible(QWidget* widget, const ZCAccesible& accesible)
        : QAccessibleWidget(widget, accesible.RolAccesible()), m_accesible(accesible)
    {
    }

    QString text(QAccessible::Text que) const override
    {
        // The desktop's readers ask for the values of numbers alone, but for every description.
        if (que == QAccessible::Value ||
            (que == QAccessible::Description && widget()->accessibleDescription().isEmpty()))
            return m_accesible.ValorAccesible();
        return QAccessibleWidget::text(que);
    }

    QStringList actionNames() const override
    {
        // The general widget interface knows of no list to open, so a combo box gets that action
        // here, in front; `doAction` has to answer to the same name.
        QStringList acciones = QAccessibleWidget::actionNames();
        if (qobject_cast<QComboBox*>(widget()))
            acciones.prepend(showMenuAction());
        return acciones;
    }
    void doAction(const QString& accion) override
    {
        auto* combo = qobject_cast<QComboBox*>(widget());
        if (combo && accion == showMenuAction())
            combo->showPopup();
        else
            QAccessibleWidget::doAction(accion);
    }

private:
    // The widget itself, seen through its other base class: nothing is copied, so a reader gets
    // the value of that moment.
    const ZCAccesible& m_accesible;
};

// Qt asks this for objects of all kinds; null leaves the object to other factories and to Qt's own
// interfaces.
QAccessibleInterface* FabricaAccesibles(const QString&, QObject* objeto)
{
    // `ZCAccesible` is no QObject, so the type is found at run time. What derives from it must
    // also be a QWidget, as the static cast below does not check that.
    const auto* accesible = dynamic_cast<ZCAccesible*>(objeto);
    return accesible ? new InterfazAccesible(static_cast<QWidget*>(objeto), *accesible) : nullptr;
}

} // namespace

ZCAccesible::ZCAccesible()
{
    // A static local, so that the factory is installed once, with the first object, however many
    // follow.
    static const bool instalada = (QAccessible::installFactory(FabricaAccesibles), true);
    Q_UNUSED(instalada)
}

void ZCAccesible::AvisaValorAccesible()
{
    // With no reader listening, the value need not be put into words.
    if (!QAccessible::isActive())
        return;
    auto* widget = dynamic_cast<QWidget*>(this);
    // `text` gives the value out as the description when the widget has none of its own, so a new
    // value is a new description.
    QAccessibleEvent descripcion(widget, QAccessible::DescriptionChanged);
    QAccessible::updateAccessibility(&descripcion);
    if (RolAccesible() != QAccessible::ComboBox)
        return;
    // A combo box is announced a second time, as a change of value, with the text it has now.
    QAccessibleValueChangeEvent valor(widget, ValorAccesible());
    QAccessible::updateAccessibility(&valor);
}

namespace {

/// Told again, a table would count its rows twice.
class CambioSabido : public QAccessibleTableModelChangeEvent
{
public:
    explicit CambioSabido(const QAccessibleTableModelChangeEvent& cambio)
        : QAccessibleTableModelChangeEvent(cambio.accessibleInterface(), cambio.modelChangeType())
    {
        setFirstRow(cambio.firstRow());
        setFirstColumn(cambio.firstColumn());
        setLastRow(cambio.lastRow());
        setLastColumn(cambio.lastColumn());
    }
    // Null at the first call, the real interface from the second on: the first asking is the one
    // that would apply the change to the table again.
    QAccessibleInterface* accessibleInterface() const override
    {
        // Qt asks first, to tell the table.
        return std::exchange(m_sabido, true) ? QAccessibleTableModelChangeEvent::accessibleInterface() : nullptr;
    }

private:
    mutable bool m_sabido = false;
};

// Judges events about text and lets all others through, and also those that carry no widget. Every
// echo mode but Normal counts as hidden, so a field that echoes nothing is kept quiet too.
bool EsTextoOculto(const QAccessibleEvent& aviso)
{
    switch (aviso.type()) {
    case QAccessible::TextInserted:
    case QAccessible::TextRemoved:
    case QAccessible::TextUpdated:
    case QAccessible::TextCaretMoved:
    case QAccessible::TextSelectionChanged: break;
    default: return false;
    }
    const auto* widget = qobject_cast<const QWidget*>(aviso.object());
    const auto* linea = qobject_cast<const QLineEdit*>(widget);
    return widget && (!widget->isVisible() || (linea && linea->echoMode() != QLineEdit::Normal));
}

// The handler that was there before ours; null when there was none.
QAccessible::UpdateHandler avisaAntes = nullptr;

void AvisaLoVisible(QAccessibleEvent* aviso)
{
    if (EsTextoOculto(*aviso))
        return;
    if (avisaAntes)
        return avisaAntes(aviso);
    // Qt tells the desktop only where nobody else is told.
    QAccessible::installUpdateHandler(nullptr);
    // Qt has applied the change to the table before it calls a handler, so the event goes on as a
    // copy that does not do so again. The type makes the static cast valid; the copy needs an
    // interface to be built from.
    if (aviso->type() == QAccessible::TableModelChanged && aviso->accessibleInterface()) {
        CambioSabido cambio(*static_cast<QAccessibleTableModelChangeEvent*>(aviso));
        QAccessible::updateAccessibility(&cambio);
    } else {
        QAccessible::updateAccessibility(aviso);
    }
    // Taken out above, or `updateAccessibility` would call this function again without end; back
    // in now, or later events would pass unfiltered.
    QAccessible::installUpdateHandler(AvisaLoVisible);
}

} // namespace

void CallaTextosOcultos()
{
    // At a second call the old handler is this one. Remembered as the earlier handler, it would
    // call itself forever.
    const QAccessible::UpdateHandler antes = QAccessible::installUpdateHandler(AvisaLoVisible);
    if (antes != AvisaLoVisible)
        avisaAntes = antes;
}

void NombraPorSuMarco(const QWidget* marco, QWidget* dentro)
{
    // A name set on the frame wins; else the label beside it whose buddy it is gives one, so that
    // "&Nombre" is read as "Nombre".
    QString nombre = marco->accessibleName();
    if (nombre.isEmpty() && marco->parentWidget()) {
        for (const QObject* hermano : marco->parentWidget()->children()) {
            const auto* etiqueta = qobject_cast<const QLabel*>(hermano);
            if (etiqueta && etiqueta->buddy() == marco)
                nombre = etiqueta->text().remove(QLatin1Char('&'));
        }
    }
    // Calls repeated as the focus comes and goes change nothing once the name is right.
    if (!nombre.isEmpty() && nombre != dentro->accessibleName())
        dentro->setAccessibleName(nombre);
}

void NombraSinTexto(QWidget* widget, const QString& nombre, const QString& tecla)
{
    // "Borrar" with the key "Supr" is read as "Borrar" and has the tool tip "Borrar (Supr)".
    widget->setAccessibleName(nombre);
    widget->setToolTip(tecla.isEmpty() ? nombre : QStringLiteral("%1 (%2)").arg(nombre, tecla));
}

void PonCampo(QGridLayout* campos, int fila, const QString& rotulo, QWidget* campo)
{
    auto* etiqueta = new QLabel(rotulo);
    // As its buddy, the field takes its accessible name from the label, and the label's Alt key
    // leads to it.
    etiqueta->setBuddy(campo);
    campos->addWidget(etiqueta, fila, 0);
    campos->addWidget(campo, fila, 1);
}
