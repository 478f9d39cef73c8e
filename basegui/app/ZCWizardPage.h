#pragma once

#include <QWidget>

/// A page of a `ZCComplexWizard`. It stays hidden until the wizard shows it.
class ZCWizardPage : public QWidget
{
    Q_OBJECT
public:
    explicit ZCWizardPage(QWidget* wizard);

    /// Called each time before the page becomes current.
    virtual void resetPage() {}
    /// The page that Next leads to; null keeps this one. Asked once for each press, and so may do work.
    virtual ZCWizardPage* nextPage() { return nullptr; }
    virtual bool isLastPage() { return false; }
    virtual bool isComplete() { return true; }
    virtual void onActivatedPage() {}
    /// Called once the page can be seen.
    virtual void onPostActivatedPage() {}

signals:
    /// Asks the wizard to look at `isComplete` again.
    void completeStateChanged();
};
