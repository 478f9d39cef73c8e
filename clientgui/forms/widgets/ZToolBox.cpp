/*
 * Makes forms as pages of a tool box, takes them out, and moves the focus into the page that the
 * user opens. A click on a title does so through the connection made in itemInserted, and the keys
 * do so in keyPressEvent.
 */
#include "clientgui/forms/widgets/ZToolBox.h"

#include "devgui/widgets/RetiraVista.h"

#include <QAbstractButton>
#include <QKeyEvent>

QWidget* ZToolBox::insertForm(int nIndex, QString szIdRefForm, QString szText, ZCImagen* pImagen)
{
    QWidget* formulario = CreaFormularioEnContenedor(this, szIdRefForm);
    if (formulario)
        insertItem(nIndex, formulario, IconoDeImagen(pImagen), szText);
    return formulario;
}

void ZToolBox::removeForm(int nIndex)
{
    QWidget* formulario = widget(nIndex);
    if (!formulario)
        return;
    removeItem(nIndex);
    RetiraVista(formulario);
}

void ZToolBox::itemInserted(int)
{
    // QToolBox makes the title button as its own child just before this call, so the last one
    // belongs to the new item, even if that was inserted in front.
    const QAbstractButton* titulo = findChildren<QAbstractButton*>(QString(), Qt::FindDirectChildrenOnly).last();
    // QToolBox connected its own slot to the click earlier, so the clicked page is already current
    // when this runs.
    connect(titulo, &QAbstractButton::clicked, this, [this] { EntraEnPagina(currentWidget()); });
}

void ZToolBox::keyPressEvent(QKeyEvent* evento)
{
    const bool ctrl = evento->modifiers() & Qt::ControlModifier;
    const int tecla = evento->key();
    const int paso = !ctrl                                                 ? 0
                     : tecla == Qt::Key_Tab || tecla == Qt::Key_PageDown   ? 1
                     : tecla == Qt::Key_Backtab || tecla == Qt::Key_PageUp ? -1
                                                                           : 0;
    if (!paso) {
        QToolBox::keyPressEvent(evento);
        return;
    }
    for (int i = 1, n = count(); i < n; ++i) {
        // n * i keeps the sum from going below zero, as % would keep the minus sign. With four
        // pages, the first open and paso -1, i = 1 gives (0 - 1 + 4) % 4 = 3, the last page. If
        // that is disabled, i = 2 gives (0 - 2 + 8) % 4 = 2.
        const int otro = (currentIndex() + paso * i + n * i) % n;
        if (!isItemEnabled(otro))
            continue;
        setCurrentIndex(otro);
        widget(otro)->setFocus(Qt::TabFocusReason);
        break;
    }
}

#include "moc_ZToolBox.cpp"
