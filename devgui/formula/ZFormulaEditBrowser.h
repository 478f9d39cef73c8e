#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "devgui/formula/ZCTextoFormula.h"

#include <QPointer>

class ZCMapObjeto;

/// Line in which a formula is written, with a button for the dialog that helps to write it. It shows boxes by their
/// names; whoever reads it, and its signals, get them by their identifiers, as formulas are stored.
class ZFormulaEditBrowser : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZFormulaEditBrowser(QWidget* padre = nullptr);

    /// 0 the platform's own language, 1 JavaScript.
    void SetLenguaje(int lenguaje);
    int GetLenguaje() const { return m_lenguaje; }

    void setFormula(const ZCFormula& formula);
    void setFormula(const QString& texto);
    void getFormula(ZCFormula& formula) const;
    QString getFormula() const;

    bool m_bFichasExtension = true;           ///< fields of record extensions are offered too
    QPointer<const ZCMapObjeto> m_pMapOrigen; ///< whose formula it is; without one there is no button
    QPointer<const ZCMapObjeto> m_pMapTabla;  ///< whose fields are offered

public slots:
    /// The text as it stands.
    void setFormula(int nLenguaje, const QString& szFormula);

protected:
    void onPressBrowser() override;
    void showEvent(QShowEvent*) override;

protected slots:
    void OnTextChanged(const QString& szTexto);
    void OnTextEdited(const QString& szTexto);

private:
    void Admite(const QString& texto);
    QString TextoGuardado(const QString& mostrado) const;

    int m_lenguaje = 0;
    ZCTextoFormula m_texto; ///< as it was given
};
