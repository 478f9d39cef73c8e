#pragma once

#include <QStringList>
#include <QVector>
#include <QXmlStreamWriter>

#include <functional>
#include <optional>

class QAbstractItemModel;
class QIODevice;
class ZCDato;

/// A value as exports have it: years are whole, as a birth in 1926 would else be read as one in 2026.
QString TextoExportado(const ZCDato&);

/// Writes what a table shows as XML: an element for each row, with one for each column, named after its title.
class ZCModelXmlWriter
{
public:
    /// The model is asked for the cells' values for export, not for what they show.
    explicit ZCModelXmlWriter(QAbstractItemModel*);

    /// These rows in this order, and not all of them.
    std::optional<QVector<int>> m_filas;
    /// Whether a column is written; all are without it. The others keep their names.
    std::function<bool(int columna)> m_seEscribe;
    /// Called before each row, with how many there were; false ends the writing.
    std::function<bool(int hechas)> m_antesDeFila;

    /// False when it has been ended, or not all could be written.
    bool writeFile(QIODevice*, int nFormato);

    // There is one format, 0. Others are empty.
    int GetNumeroFormatos() const { return 1; }
    QString GetFormato_Descripcion(int nFormato) const;
    int GetFormato_NumeroHeaderTags(int nFormato) const;
    QString GetFormato_HeaderTag(int nFormato, int n) const;
    QString GetFormato_RowTag(int nFormato) const;
    /// For a column without a title that could be a name.
    QString GetFormato_ColumnTag(int nFormato) const;

private:
    void CreaColumnas();
    void writeItem(int fila);

    QAbstractItemModel* const m_modelo;
    int m_formato = 0;
    QXmlStreamWriter m_xml;
    QVector<QPair<int, QString>> m_columnas; ///< with their names
};
