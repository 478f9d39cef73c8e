/*
 * Completes dotted paths against a tree model: the typed text is split into one part for each
 * level, and a chosen entry is joined back into a path. It also filters the events of the popup
 * list, to handle a press outside it.
 */
#include "devgui/formula/ZCCompleter.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QMouseEvent>
#include <QWindow>

QString ZCCompleter::pathFromIndex(const QModelIndex& index) const
{
    QStringList partes;
    // Climbs from the entry to the root, so each part is put in front: C under B under A gives
    // "A.B.C".
    for (QModelIndex i = index; i.isValid(); i = i.parent())
        partes.prepend(i.data(completionRole()).toString());
    return partes.join(QLatin1Char('.'));
}

bool ZCCompleter::eventFilter(QObject* objeto, QEvent* suceso)
{
    const auto* pulsa = suceso->type() == QEvent::MouseButtonPress ? static_cast<QMouseEvent*>(suceso) : nullptr;
    if (!pulsa || objeto != popup() || popup()->rect().contains(pulsa->pos()))
        return QCompleter::eventFilter(objeto, suceso);
    // Qt would send it on by itself, but not on X.
    popup()->setAttribute(Qt::WA_NoMouseReplay);
    popup()->hide();
    const QWidget* debajo = QApplication::widgetAt(pulsa->globalPos());
    QWindow* ventana = widget()->window()->windowHandle();
    // Only a press over the same window is sent on; elsewhere it just closes the list. It goes to
    // the native window in its coordinates, and Qt finds the widget.
    if (debajo && debajo->window() == widget()->window())
        QCoreApplication::postEvent(ventana, new QMouseEvent(pulsa->type(), ventana->mapFromGlobal(pulsa->globalPos()),
                                                             pulsa->globalPos(), pulsa->button(), pulsa->buttons(),
                                                             pulsa->modifiers()));
    return true;
}

#include "moc_ZCCompleter.cpp"
