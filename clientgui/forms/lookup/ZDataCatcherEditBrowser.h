/*
 * Forwards the script calls for registers and register lists to the editor that sits inside a
 * field with a button; the public constructor makes that editor, and the private one gives the
 * same pointer to the base class and to m_editor, so that the slots reach it without a cast.
 */
#pragma once

#include "clientgui/forms/lookup/ZDataCatcherEdit.h"
#include "clientgui/forms/lookup/ZEditorMaestroBrowser.h"

/// A `ZDataCatcherEdit` with a button that has a menu.
class ZDataCatcherEditBrowser : public ZEditorMaestroBrowser
{
    Q_OBJECT
public:
    explicit ZDataCatcherEditBrowser(QWidget* padre) : ZDataCatcherEditBrowser(padre, new ZDataCatcherEdit(nullptr)) {}

public slots:
    bool getRegister(ZRegister* pRegister) { return m_editor->getRegister(pRegister); }
    bool setRegister(ZRegister* pRegister) { return m_editor->setRegister(pRegister); }
    void setRegisterList(ZCZintraRegisterListObjectForScript* pZRL) { m_editor->setRegisterList(pZRL); }
    bool hasRegisterList() { return m_editor->hasRegisterList(); }
    void cancelRegisterList() { m_editor->cancelRegisterList(); }

private:
    ZDataCatcherEditBrowser(QWidget* padre, ZDataCatcherEdit* editor)
        : ZEditorMaestroBrowser(padre, editor), m_editor(editor)
    {
    }

    ZDataCatcherEdit* m_editor;
};
