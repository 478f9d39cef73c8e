#pragma once

#include <QList>
#include <QPointer>
#include <QSyntaxHighlighter>
#include <QTextCharFormat>

#include <limits>

class QTextEdit;
class ZCMapObjeto;

/// Colours formulas in the platform's own language, as the engine reads them: names and texts run on into the next
/// line.
class ZCFormulaHighlighter : public QSyntaxHighlighter
{
    Q_OBJECT
public:
    /// Index of the format, and state of a block whose last name or text goes on.
    enum ETipoTextoFormula {
        Campo = 0,
        VariableGlobal,
        VariableLocal,
        VariableSistema,
        Literal,
        Funcion,
        FuncionCampo,
        FuncionDll,
        FuncionProceso,
        Constante,
        FuncionRemota
    };

    explicit ZCFormulaHighlighter(QTextDocument* parent);

    /// The object whose formula it is; its local variables are known from then on.
    void SetOrigen(const ZCMapObjeto* origen);
    /// From then on a long text has its colours where this editor of it shows it, and some way around: each coloured
    /// piece of a line costs time with every key.
    void SoloLoVisible(QTextEdit* editor);

    bool eventFilter(QObject*, QEvent*) override;

protected:
    void highlightBlock(const QString& text) override;

private:
    int TipoDePalabra(const QString& palabra) const;
    void ColoreaLoVisible();

    QList<QTextCharFormat> m_formatos;
    QPointer<const ZCMapObjeto> m_origen;
    QPointer<QTextEdit> m_editor;
    // What has colours, in characters of the document
    int m_desde = 0;
    int m_hasta = std::numeric_limits<int>::max();
};
