/*
 * Wraps a ZEditorMaestro in a ZAbstractBrowser and passes its properties and slots on to it, so
 * that whoever holds the outer widget reaches the line within. Calls go inwards through m_maestro,
 * and valueChanged comes back outwards. The class adds no state but that pointer, so each getter
 * tells what the editor has at that moment.
 */
#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "clientgui/forms/lookup/ZEditorMaestro.h"

/// A look-up with a button that has a menu. Scripts see the same of it as of the look-up alone.
class ZEditorMaestroBrowser : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(QString text READ text)
    Q_PROPERTY(QString specialValueText READ specialValueText WRITE setSpecialValueText)
    Q_PROPERTY(Qt::Alignment alignment READ alignment WRITE setAlignment)
    Q_PROPERTY(int buttonSymbols READ buttonSymbols WRITE setButtonSymbols)
    Q_PROPERTY(int correctionMode READ correctionMode WRITE setCorrectionMode)
    Q_PROPERTY(bool wrapping READ wrapping WRITE setWrapping)
    Q_PROPERTY(bool frame READ hasFrame WRITE setFrame)
    Q_PROPERTY(bool accelerated READ isAccelerated WRITE setAccelerated)
    Q_PROPERTY(bool keyboardTracking READ keyboardTracking WRITE setKeyboardTracking)
    Q_PROPERTY(bool acceptableInput READ hasAcceptableInput)
    Q_PROPERTY(bool focus READ hasFocus)
public:
    // The editor may not be null: nothing here checks the pointer before using it.
    ZEditorMaestroBrowser(QWidget* padre, ZEditorMaestro* editor) : ZAbstractBrowser(padre), m_maestro(editor)
    {
        SetWidget(editor, false);
        // Signal tied to signal: whoever listens to the outer widget hears each change that the
        // editor announces, with no slot between.
        connect(editor, &ZEditorMaestro::valueChanged, this, &ZEditorMaestroBrowser::valueChanged);
    }

    QString text() const { return m_maestro->text(); }
    QString specialValueText() const { return m_maestro->specialValueText(); }
    void setSpecialValueText(const QString& texto) { m_maestro->setSpecialValueText(texto); }
    Qt::Alignment alignment() const { return m_maestro->alignment(); }
    void setAlignment(Qt::Alignment a) { m_maestro->setAlignment(a); }
    int buttonSymbols() const { return m_maestro->buttonSymbols(); }
    // The property is a plain int, and the cast does not check its range: 2 becomes
    // QAbstractSpinBox::NoButtons.
    void setButtonSymbols(int s) { m_maestro->setButtonSymbols(QAbstractSpinBox::ButtonSymbols(s)); }
    int correctionMode() const { return m_maestro->correctionMode(); }
    void setCorrectionMode(int m) { m_maestro->setCorrectionMode(QAbstractSpinBox::CorrectionMode(m)); }
    bool wrapping() const { return m_maestro->wrapping(); }
    void setWrapping(bool si) { m_maestro->setWrapping(si); }
    bool hasFrame() const { return m_maestro->hasFrame(); }
    void setFrame(bool si) { m_maestro->setFrame(si); }
    bool isAccelerated() const { return m_maestro->isAccelerated(); }
    void setAccelerated(bool si) { m_maestro->setAccelerated(si); }
    bool keyboardTracking() const { return m_maestro->keyboardTracking(); }
    void setKeyboardTracking(bool si) { m_maestro->setKeyboardTracking(si); }
    bool hasAcceptableInput() const { return m_maestro->hasAcceptableInput(); }
    // Asks the line and not the widget around it, so this is false while the focus is anywhere
    // else in the composite.
    bool hasFocus() const { return m_maestro->hasFocus(); }

public slots:
    // Virtual in the editor, so what runs is the way in which its subclass takes the text.
    void onEditingFinished() { m_maestro->onEditingFinished(); }
    void selectAll() { m_maestro->selectAll(); }
    void stepUp() { m_maestro->stepUp(); }
    void stepDown() { m_maestro->stepDown(); }
    void updateListDataView() { m_maestro->updateListDataView(); }
    bool hasListDataView() { return m_maestro->hasListDataView(); }
    void showPopup() { m_maestro->showPopup(); }
    void hidePopup() { m_maestro->hidePopup(); }

signals:
    void valueChanged();

private:
    ZEditorMaestro* m_maestro;
};
