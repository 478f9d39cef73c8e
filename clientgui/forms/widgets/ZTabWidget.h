/*
 * Lets scripts treat tabs as forms, which they find by position, reference or widget. Both addForm
 * overloads and the short insertForm end in the insertForm with four arguments, which makes the
 * form; the other slots pass on to the tab at a position. Inserting or removing a form shifts the
 * positions after it, so a stored number may then mean another form.
 */
#pragma once

#include "clientgui/forms/widgets/ContenedorFormularios.h"
#include "clientgui/forms/widgets/IconoDeImagen.h"

#include <QTabWidget>

/// Forms behind tabs, which scripts add and remove.
class ZTabWidget : public QTabWidget
{
    Q_OBJECT
public:
    explicit ZTabWidget(QWidget* padre = nullptr) : QTabWidget(padre) {}

public slots:
    QWidget* form(int nIndex) { return widget(nIndex); }
    QWidget* form(QString szIdRefForm) { return widget(findForm(szIdRefForm)); }
    int findForm(QString szIdRefForm) { return BuscaFormulario(this, szIdRefForm); }
    // -1 when the widget is no page here.
    int findForm(QWidget* pForm) { return indexOf(pForm); }
    QWidget* addForm(QString szIdRefForm, QString szText, ZCImagen* pImagen)
    {
        // count() is the position after the last: with three tabs the new one gets 3.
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
    bool isFormEnabled(int nIndex) { return isTabEnabled(nIndex); }
    void setFormEnabled(int nIndex, bool bEnabled) { setTabEnabled(nIndex, bEnabled); }
    QString labelText(int nIndex) { return tabText(nIndex); }
    void setLabelText(int nIndex, QString szLabel) { setTabText(nIndex, szLabel); }
    // Hides the toolTip() of QWidget, which is about the whole widget, while this is about one
    // tab; the same goes for setToolTip, whatsThis and setWhatsThis.
    QString toolTip(int nIndex) { return tabToolTip(nIndex); }
    void setToolTip(int nIndex, QString szTip) { setTabToolTip(nIndex, szTip); }
    void setIcon(int nIndex, ZCImagen* pImagen) { setTabIcon(nIndex, IconoDeImagen(pImagen)); }
    QString whatsThis(int nIndex) { return tabWhatsThis(nIndex); }
    void setWhatsThis(int nIndex, QString szText) { setTabWhatsThis(nIndex, szText); }
};
