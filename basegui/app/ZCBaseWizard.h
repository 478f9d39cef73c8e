#pragma once

#include "basegui/app/ZCDialog.h"

#include <QList>

class QStackedWidget;

/// Frame of the wizards: header band, the current page, and the buttons Back, Next and Cancel. Next turns into Finish
/// on the last page; Enter presses it.
class ZCBaseWizard : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZCBaseWizard(QWidget* parent, const QString& titulo = QString(), const QString& textoHeader = QString());

    void SetTextoHeaderBox(const QString& texto);
    /// Stays until `SetDefaultTextoBotonNext` or until the last page is reached.
    void SetTextoBotonNext(const QString& texto);
    void SetDefaultTextoBotonNext();
    void SetVisibleBotonBack(bool visible);
    void SetVisibleBotonNext(bool visible);
    void SetVisibleBotonCancel(bool visible);
    /// May Next be pressed.
    void setButtonEnabled(bool enabled);

protected:
    virtual void backButtonClicked() = 0;
    virtual void nextButtonClicked() = 0;

    /// Brings a page to the front and puts the keyboard focus into it.
    void MuestraPagina(QWidget* pagina);
    void ActualizaBotones(bool hayAnterior, bool ultima);
    /// The answers of whole pages, while they can still be cancelled.
    bool HayTrabajo() const override;

    /// The pages from the first to the current one.
    QList<QWidget*> m_paginas;
    QStackedWidget* m_pila;
    QPushButton* m_botonBack;
    QPushButton* m_botonNext;
    QPushButton* m_botonCancel;

private:
    bool m_ultima = false;
};
