#pragma once

#include "basegui/editors/ZCNumeroTexto.h"

#include <QAbstractSpinBox>

/// Number editor. It can be empty, and it takes and gives its number as text too (a point, no grouping), in which no
/// digit gets lost however long it is. More decimals than it shows stay as they are until somebody types.
class ZNumberSpinBox : public QAbstractSpinBox
{
    Q_OBJECT
    Q_PROPERTY(double value READ value WRITE setValue NOTIFY valueChanged USER true)
    Q_PROPERTY(QString valueText READ valueText WRITE setValueText NOTIFY valueTextChanged)
    Q_PROPERTY(double minimum READ minimum WRITE setMinimum)
    Q_PROPERTY(double maximum READ maximum WRITE setMaximum)
    Q_PROPERTY(double singleStep READ singleStep WRITE setSingleStep)
    Q_PROPERTY(int decimals READ decimals WRITE setDecimals)
    Q_PROPERTY(QString prefix READ prefix WRITE setPrefix)
    Q_PROPERTY(QString suffix READ suffix WRITE setSuffix)
    Q_PROPERTY(QString cleanText READ cleanText)
    Q_PROPERTY(int formatoNumerico READ GetFormatoNumerico WRITE SetFormatoNumerico)
public:
    enum EFormato { FormatoNinguno = 0, FormatoLocal = 1, FormatoMoneda = 2 };

    explicit ZNumberSpinBox(QWidget* pParent = nullptr);

    /// 0 while empty.
    double value() const { return m_valor.GetDouble(); }
    /// Empty while there is no value.
    QString valueText() const { return m_valor.GetTexto(); }
    bool isEmpty() const { return m_valor.EsNulo(); }

    double minimum() const { return m_minimo.GetDouble(); }
    double maximum() const { return m_maximo.GetDouble(); }
    double singleStep() const { return m_paso.GetDouble(); }
    int decimals() const { return m_nDecimales; }
    void setMinimum(double dMinimo);
    void setMaximum(double dMaximo);
    void setRange(double dMinimo, double dMaximo);
    /// The range as text, for bounds that a double cannot hold.
    void setRangeText(const QString& szMinimo, const QString& szMaximo);
    void setSingleStep(double dPaso);
    void setDecimals(int nDecimales);

    QString prefix() const { return m_szPrefijo; }
    QString suffix() const { return m_szSufijo; }
    void setPrefix(const QString& szPrefijo);
    void setSuffix(const QString& szSufijo);
    /// What the editor shows without prefix and suffix.
    QString cleanText() const;

    /// An `EFormato`: plain, with the separators of the language, or as an amount of money.
    int GetFormatoNumerico() const { return m_nFormato; }
    void SetFormatoNumerico(int nFormato);

    void stepBy(int nPasos) override;
    void clear() override;
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

public slots:
    void setValue(double dValor);
    /// Empty text empties the editor; text that is no number changes nothing.
    void setValueText(const QString& szValor);

signals:
    void valueChanged(double dValor);
    void valueTextChanged(const QString& szValor);

protected:
    QValidator::State validate(QString& szTexto, int& nPos) const override;
    StepEnabled stepEnabled() const override;
    void keyPressEvent(QKeyEvent* pEvent) override;
    void focusInEvent(QFocusEvent* pEvent) override;
    void focusOutEvent(QFocusEvent* pEvent) override;
    void wheelEvent(QWheelEvent* pEvent) override;
    void changeEvent(QEvent* pEvent) override;

private:
    void PonValor(const ZCNumeroTexto& valor, bool bMuestra);
    ZCNumeroTexto Acotado(const ZCNumeroTexto& valor) const;
    /// Takes what was typed, or shows the value again when it cannot be one.
    void Interpreta();
    void OnTextEdited(const QString& szTexto);
    void Muestra();
    QString Formatea(const ZCNumeroTexto& valor, bool bEditando) const;
    QString SinAdornos(const QString& szTexto) const;
    /// From what stands in the editor to plain text.
    QString TextoPlano(const QString& szTexto) const;

    ZCNumeroTexto m_valor;
    ZCNumeroTexto m_minimo;
    ZCNumeroTexto m_maximo;
    ZCNumeroTexto m_paso;
    int m_nDecimales = 2;
    int m_nFormato = FormatoLocal;
    QString m_szPrefijo;
    QString m_szSufijo;
    bool m_bTecleado = false;
};
