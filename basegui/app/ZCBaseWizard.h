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
    explicit ZCBaseWizard(QWidget* pParent, const QString& szTitulo = QString(),
                          const QString& szTextoHeader = QString());

    void SetTextoHeaderBox(const QString& szTexto);
    /// Stays until `SetDefaultTextoBotonNext` or until the last page is reached.
    void SetTextoBotonNext(const QString& szTexto);
    void SetDefaultTextoBotonNext();
    void SetVisibleBotonBack(bool bVisible);
    void SetVisibleBotonNext(bool bVisible);
    void SetVisibleBotonCancel(bool bVisible);
    /// May Next be pressed.
    void setButtonEnabled(bool bEnabled);

protected:
    virtual void backButtonClicked() = 0;
    virtual void nextButtonClicked() = 0;

    /// Brings a page to the front and puts the keyboard focus into it.
    void MuestraPagina(QWidget* pPagina);
    void ActualizaBotones(bool bHayAnterior, bool bUltima);

    /// The pages from the first to the current one.
    QList<QWidget*> m_aPaginas;
    QStackedWidget* m_pPila;
    QPushButton* m_pBotonBack;
    QPushButton* m_pBotonNext;
    QPushButton* m_pBotonCancel;

private:
    bool m_bUltima = false;
};
