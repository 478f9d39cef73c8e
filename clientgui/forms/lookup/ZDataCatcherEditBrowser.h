#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "clientgui/forms/lookup/ZDataCatcherEdit.h"

/// A `ZDataCatcherEdit` with a button that has a menu.
class ZDataCatcherEditBrowser : public ZAbstractBrowser
{
    Q_OBJECT
public:
    explicit ZDataCatcherEditBrowser(QWidget* padre) : ZAbstractBrowser(padre), m_editor(new ZDataCatcherEdit(this))
    {
        SetWidget(m_editor, false);
        connect(m_editor, &ZEditorMaestro::valueChanged, this, &ZDataCatcherEditBrowser::valueChanged);
    }

public slots:
    void onEditingFinished() { m_editor->onEditingFinished(); }
    void selectAll() { m_editor->selectAll(); }
    void stepUp() { m_editor->stepUp(); }
    void stepDown() { m_editor->stepDown(); }
    bool getRegister(ZRegister* pRegister) { return m_editor->getRegister(pRegister); }
    bool setRegister(ZRegister* pRegister) { return m_editor->setRegister(pRegister); }
    void setRegisterList(ZCZintraRegisterListObjectForScript* pZRL) { m_editor->setRegisterList(pZRL); }
    bool hasRegisterList() { return m_editor->hasRegisterList(); }
    void cancelRegisterList() { m_editor->cancelRegisterList(); }
    void updateListDataView() { m_editor->updateListDataView(); }
    bool hasListDataView() { return m_editor->hasListDataView(); }
    void showPopup() { m_editor->showPopup(); }
    void hidePopup() { m_editor->hidePopup(); }

signals:
    void valueChanged();

private:
    ZDataCatcherEdit* m_editor;
};
