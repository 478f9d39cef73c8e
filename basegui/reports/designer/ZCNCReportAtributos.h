#pragma once

#include "basegui/reports/designer/ZCNCReportDocumento.h"

#include <QScrollArea>

class QFormLayout;
class QLabel;
struct AtributoNCReport;

/// The attributes of what is selected, each with the editor for its kind of value, from the engine's own table. Several
/// elements show what they have in common. Only what the user has changed is written.
class ZCNCReportAtributos : public QScrollArea
{
    Q_OBJECT
public:
    explicit ZCNCReportAtributos(ZCNCReportDocumento*, QWidget* padre = nullptr);

    /// Writes what is still being typed.
    void Confirma();

private:
    using Camino = ZCNCReportDocumento::Camino;
    struct Fila
    {
        QStringList atributos; ///< an empty name is the text of the element
        std::function<QStringList()> lee;
        std::function<void(const QStringList&)> pon;
        QStringList mostrado;
    };

    void Muestra();
    void Rehaz();
    void CreaFilaTexto();
    /// Model and parent of a data source; null when they are only typed.
    QWidget* CreaControlDatos();
    void CreaFilaDibujo();
    void CreaFila(const AtributoNCReport&);
    /// A line or text with the widget that helps to write its formulas.
    QWidget* ConAyuda(QWidget* editor, bool todoFormula, const std::function<QString()>& lee,
                      const std::function<void(const QString&)>& pon, const std::function<int()>& cursor);
    /// Not at once: whoever calls may still be at work.
    void ConfirmaLuego();
    QStringList GetValores(const QStringList& atributos) const;
    QStringList GetIds(const QString& elemento) const;
    bool eventFilter(QObject*, QEvent*) override;

    ZCNCReportDocumento* m_documento;
    QWidget* m_contenido = nullptr;
    QFormLayout* m_layout = nullptr;
    QLabel* m_error = nullptr;
    QVector<Fila> m_filas;
    QString m_forma; ///< for which elements the rows are
    bool m_confirmando = false;
};
