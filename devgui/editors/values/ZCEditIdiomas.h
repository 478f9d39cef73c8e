#pragma once

#include "basegui/editors/ZCEditorPopup.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QList>
#include <QLocale>

class ZCTableView;

/// A pop-up in which a text is edited in all languages of a box.
class ZCEditIdiomas : public ZCEditorPopup
{
    Q_OBJECT
public:
    ZCEditIdiomas(const QList<QLocale>* idiomas, const ZCStringsMapIdiomas& textos, QWidget* ancla);
    ~ZCEditIdiomas() override;

    void SetTextos(const ZCStringsMapIdiomas& textos);

public slots:
    /// The text of the current language is ready to be edited.
    void show();

signals:
    void idiomasChanged(const ZCStringsMapIdiomas& aStringsMapIdiomas);
    void idiomasCancel(const ZCStringsMapIdiomas& aStringsMapIdiomas);

protected:
    void onAceptar() override;
    void onCancelar() override;

private:
    QList<QLocale> m_idiomas;
    ZCStringsMapIdiomas m_textos;
    ZCTableView* m_tabla;
};
