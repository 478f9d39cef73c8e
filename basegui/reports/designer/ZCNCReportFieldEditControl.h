#pragma once

#include <QWidget>

class QComboBox;
class QHBoxLayout;

/// Stands beside a text of a report and helps to write the formula in which its cursor is.
class ZCNCReportFieldEditControl : public QWidget
{
    Q_OBJECT
public:
    explicit ZCNCReportFieldEditControl(bool todoFormula, QWidget* padre = nullptr);

    virtual void SetEsScript(bool esScript) { m_bEsScript = esScript; }
    /// Shows the formula.
    virtual void SetEditorText(const QString& szText);
    /// The data source whose fields the formula sees.
    void SetDatos(const QString& id, const QString& modelo);

    QHBoxLayout* m_pLayout;
    QComboBox* m_pComboDS; ///< data sources, with their models as user data
    bool m_bEsScript = false;

public slots:
    void emitTextEdited(const QString& szText) { emit textEdited(szText); }

signals:
    void textEdited(const QString& szText);
};
