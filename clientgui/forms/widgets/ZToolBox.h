/*
 * Gives scripts form methods like those of ZTabWidget, here for the items of a QToolBox. Both
 * addForm overloads and the short insertForm end in the insertForm with four arguments, which
 * makes the form, and the slots for label, tool tip, icon and enabled state pass on to the item at
 * a position. The protected overrides take care of keys and focus.
 */
#pragma once

#include "clientgui/forms/widgets/ContenedorFormularios.h"
#include "clientgui/forms/widgets/IconoDeImagen.h"

#include <QToolBox>

/// Forms one below the other, of which one is open. Ctrl+Tab and Ctrl+Page Down open the next one.
class ZToolBox : public QToolBox
{
    Q_OBJECT
public:
    explicit ZToolBox(QWidget* padre = nullptr) : QToolBox(padre) {}

public slots:
    QWidget* form(int nIndex) { return widget(nIndex); }
    QWidget* form(QString szIdRefForm) { return widget(findForm(szIdRefForm)); }
    int findForm(QString szIdRefForm) { return BuscaFormulario(this, szIdRefForm); }
    // -1 when the widget is no page here.
    int findForm(QWidget* pForm) { return indexOf(pForm); }
    QWidget* addForm(QString szIdRefForm, QString szText, ZCImagen* pImagen)
    {
        return insertForm(count(), szIdRefForm, szText, pImagen);
    }
    QWidget* addForm(QString szIdRefForm, QString szText) { return addForm(szIdRefForm, szText, nullptr); }
    /// Null when there is no such form.
    QWidget* insertForm(int nIndex, QString szIdRefForm, QString szText, ZCImagen* pImagen);
    QWidget* insertForm(int nIndex, QString szIdRefForm, QString szText)
    {
        return insertForm(nIndex, szIdRefForm, szText, nullptr);
    }
    void removeForm(int nIndex);
    bool isFormEnabled(int nIndex) { return isItemEnabled(nIndex); }
    // The keys that change the page pass over a disabled one.
    void setFormEnabled(int nIndex, bool bEnabled) { setItemEnabled(nIndex, bEnabled); }
    QString labelText(int nIndex) { return itemText(nIndex); }
    void setLabelText(int nIndex, QString szLabel) { setItemText(nIndex, szLabel); }
    // Hides the toolTip() of QWidget, which is about the whole box.
    QString toolTip(int nIndex) { return itemToolTip(nIndex); }
    void setToolTip(int nIndex, QString szTip) { setItemToolTip(nIndex, szTip); }
    void setIcon(int nIndex, ZCImagen* pImagen) { setItemIcon(nIndex, IconoDeImagen(pImagen)); }

protected:
    // QToolBox calls it for each item put in, so each title gets its connection.
    void itemInserted(int) override;
    // Ctrl with Shift+Tab or Page Up goes back; keys that don't change the page go to QToolBox.
    void keyPressEvent(QKeyEvent*) override;
};
