#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"

/// A `ZBoundFieldEdit` with a button that has a menu.
class ZBoundFieldEditBrowser : public ZAbstractBrowser
{
    Q_OBJECT
public:
    explicit ZBoundFieldEditBrowser(QWidget* padre) : ZAbstractBrowser(padre), m_editor(new ZBoundFieldEdit(this))
    {
        SetWidget(m_editor, false);
        connect(m_editor, &ZEditorMaestro::valueChanged, this, &ZBoundFieldEditBrowser::valueChanged);
    }

public slots:
    void onEditingFinished() { m_editor->onEditingFinished(); }
    void selectAll() { m_editor->selectAll(); }
    void stepUp() { m_editor->stepUp(); }
    void stepDown() { m_editor->stepDown(); }
    bool getMasterRegister(ZRegister* pRegister) { return m_editor->getMasterRegister(pRegister); }
    bool setMasterRegister(ZRegister* pRegister) { return m_editor->setMasterRegister(pRegister); }
    void updateListDataView() { m_editor->updateListDataView(); }
    bool hasListDataView() { return m_editor->hasListDataView(); }
    void showPopup() { m_editor->showPopup(); }
    void hidePopup() { m_editor->hidePopup(); }

signals:
    void valueChanged();

private:
    ZBoundFieldEdit* m_editor;
};
