/*
 * Forwards the two script calls for master records to the editor that sits inside a field with a
 * button; the public constructor makes that editor, and the private one gives the same pointer to
 * the base class and to m_editor.
 */
#pragma once

#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/forms/lookup/ZEditorMaestroBrowser.h"

/// A `ZBoundFieldEdit` with a button that has a menu.
class ZBoundFieldEditBrowser : public ZEditorMaestroBrowser
{
    Q_OBJECT
public:
    explicit ZBoundFieldEditBrowser(QWidget* padre) : ZBoundFieldEditBrowser(padre, new ZBoundFieldEdit(nullptr)) {}

public slots:
    bool getMasterRegister(ZRegister* pRegister) { return m_editor->getMasterRegister(pRegister); }
    bool setMasterRegister(ZRegister* pRegister) { return m_editor->setMasterRegister(pRegister); }

private:
    ZBoundFieldEditBrowser(QWidget* padre, ZBoundFieldEdit* editor)
        : ZEditorMaestroBrowser(padre, editor), m_editor(editor)
    {
    }

    ZBoundFieldEdit* m_editor;
};
