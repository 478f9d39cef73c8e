#pragma once

#include "basegui/editors/ZCCampoTecleado.h"
#include "basegui/editors/ZCNumeroTexto.h"

/// Number editor. It can be empty, and it takes and gives its number as text too (a point, no grouping), in which no
/// digit gets lost however long it is. More decimals than it shows stay as they are until somebody types. What people
/// type is never brought into the range, nor cut: it stays until it is a number that fits. One for which there is no
/// room has smaller digits.
class ZNumberSpinBox : public ZCCampoTecleado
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

    explicit ZNumberSpinBox(QWidget* parent = nullptr);

    /// 0 while empty.
    double value() const { return m_valor.GetDouble(); }
    /// Empty while there is no value.
    QString valueText() const { return m_valor.GetTexto(); }
    bool isEmpty() const { return m_valor.EsNulo(); }

    double minimum() const { return m_minimo.GetDouble(); }
    double maximum() const { return m_maximo.GetDouble(); }
    double singleStep() const { return m_paso.GetDouble(); }
    int decimals() const { return m_decimales; }
    void setMinimum(double minimo);
    void setMaximum(double maximo);
    void setRange(double minimo, double maximo);
    /// The range as text, for bounds that a double cannot hold.
    void setRangeText(const QString& minimo, const QString& maximo);
    void setSingleStep(double paso);
    void setDecimals(int decimales);

    QString prefix() const { return m_prefijo; }
    QString suffix() const { return m_sufijo; }
    void setPrefix(const QString& prefijo);
    void setSuffix(const QString& sufijo);
    /// What the editor shows without prefix and suffix.
    QString cleanText() const;
    QString GetMotivo() const override;

    /// An `EFormato`: plain, with the separators of the language, or as an amount of money.
    int GetFormatoNumerico() const { return m_formato; }
    void SetFormatoNumerico(int formato);

    void stepBy(int pasos) override;
    void clear() override;
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

public slots:
    void setValue(double valor);
    /// Empty text empties the editor; text that is no number changes nothing.
    void setValueText(const QString& valor);

signals:
    void valueChanged(double valor);
    void valueTextChanged(const QString& valor);

protected:
    QValidator::State validate(QString& texto, int& pos) const override;
    StepEnabled stepEnabled() const override;
    void keyPressEvent(QKeyEvent* event) override;
    void changeEvent(QEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;

private:
    void PonValor(const ZCNumeroTexto& valor, bool muestra);
    ZCNumeroTexto Acotado(const ZCNumeroTexto& valor) const;
    void Interpreta() override;
    void OnTextEdited(const QString& texto);
    void Muestra() override;
    void AjustaLetra();
    int AltoDeLinea() const;
    QString Formatea(const ZCNumeroTexto& valor, bool editando) const;
    QString SinAdornos(const QString& texto) const;
    /// Without the sign of the currency either.
    QString Cifra(const QString& texto) const;
    QString MotivoDeCifra(const QString& cifra) const;
    void PonAdornos(const QString& prefijo, const QString& sufijo);

    ZCNumeroTexto m_valor;
    ZCNumeroTexto m_minimo;
    ZCNumeroTexto m_maximo;
    ZCNumeroTexto m_paso;
    int m_decimales = 2;
    int m_formato = FormatoLocal;
    QString m_prefijo;
    QString m_sufijo;
};
