#pragma once

#include "clientgui/grids/ColumnaResuelta.h"
#include "clientgui/runner/LectorDeCeldas.h"
#include "core/values/ZCDato.h"
#include "devgui/widgets/ZCMapRejillaModel.h"

class ZCClientFicha;
class ZCDecimal;
class ZCProcesadorListaClient;

/// The records of a list in the columns of a Rejilla object, and the sums below them. Painting shows what the caches
/// hold, and "..." for what is on its way: the list's reader brings the rows in sight first.
class ZCRejillaModel : public ZCMapRejillaModel
{
    Q_OBJECT
public:
    /// The plain value of a cell, for exports: without format, and read for good.
    enum { RolExportar = Qt::UserRole + 55 };

    explicit ZCRejillaModel(QObject* padre);

    void SetProcesador(ZCProcesadorListaClient* procesador);
    /// The list is another one, or its records have changed.
    void Recarga();
    /// 0 outside the list.
    zdir GetDir(int fila) const;
    /// Read for good; null when it cannot be. Valid until the next call.
    ZCClientFicha* GetFichaAt(int fila) const;
    /// The record under edit takes its row, or one more below the list when it is a new one. Null ends that.
    void SetFichaEnEdicion(ZCClientFicha*, bool nueva = false);
    /// -1 without one.
    int GetFilaEnEdicion() const;
    /// It has changed: all its cells may depend on that.
    void RepintaFichaEnEdicion();
    /// The new record under edit has been stored: its row is one of the list now, and answered.
    int NuevaGuardada(zdir dir);
    const ZCMapObjeto* GetObjetoColumna(int columna) const { return GetColumna(columna); }
    /// The field that an editor in this column writes; null when there is none.
    const ZCMapObjeto* GetCampoEditado(int columna) const;
    /// In the row under edit, the first column whose link may not be empty, and is; -1 for none.
    int GetSinElegir(const QList<int>& sin) const;
    /// The first cell of the row that can be edited, but for those of these columns; -1 for none.
    int GetFirstEditableCol(int fila, const QList<int>& sin) const;
    /// What the cells of a column show; null outside the columns.
    const ContenidoResuelto* GetContenido(int columna) const
    {
        return columna >= 0 && columna < m_columnas.size() ? &m_columnas.at(columna).cuerpo : nullptr;
    }

    /// What the cell shows, or its icon, with all that has to be read for it.
    QVariant LeeCelda(int fila, int columna, bool icono = false) const;
    /// What people read in a cell that shows something else than its text.
    QString ComoSeLee(const QString& texto, int columna) const;
    /// Works out anew what the columns look like.
    void PonAspecto();

    int rowCount(const QModelIndex& padre = QModelIndex()) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QModelIndexList match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                          Qt::MatchFlags) const override;
    QVariant headerData(int seccion, Qt::Orientation orientacion, int rol = Qt::DisplayRole) const override;
    QVariant GetPieData(int columna, int rol) const override;
    Qt::ItemFlags flags(const QModelIndex& indice) const override;
    /// Into the record under edit, and only there.
    bool setData(const QModelIndex& indice, const QVariant& valor, int rol = Qt::EditRole) override;
    bool submit() override;
    void revert() override { emit pideSoltar(); }
    void sort(int columna, Qt::SortOrder orden = Qt::AscendingOrder) override { emit pideOrden(columna, orden); }

signals:
    /// Somebody has clicked on a title. The view sorts its list.
    void pideOrden(int columna, Qt::SortOrder orden);
    // The table is done with the row under edit. The view stores or drops it.
    void pideGuardar(bool* guardada);
    void pideSoltar();

protected:
    /// Whether the result of an expression looks like the column's numbers.
    virtual bool FormateaExpresiones() const { return true; }

private:
    /// A cell, as far as it has been asked for.
    struct Celdilla
    {
        enum EParte { Valor = 1, Icono = 2, EstiloHecho = 4 };
        QVariant valor, icono;
        const ColumnaResuelta::Estilo* estilo = nullptr;
        int hecho = 0;
    };
    /// The row that is being painted: its record is read once for all its cells.
    struct Fila
    {
        int fila = -1;
        ZCClientFicha* ficha = nullptr;
        bool leida = false;
        bool existe = false;
        QVector<Celdilla> celdas;
    };

    void SumaOtraVez();
    /// For what others have changed: as soon as the reader has rested.
    void SumaLuego();
    Fila& GetFila(int fila) const;
    void Olvida() const;
    /// Whether what the formula reads is here. Else the cell shows dots until it comes.
    bool EstaAqui(const CaminoCampo&, int fila, int columna) const;
    QVariant GetValor(const ContenidoResuelto&, int fila, int columna) const;
    const ColumnaResuelta::Estilo& GetEstilo(int fila, int columna) const;
    ZCDato Calcula(const ZCFormula&) const;
    QVariant Lee(ZCClientFicha&, const ContenidoResuelto&, const ColumnaResuelta&) const;
    QString Formatea(const ZCDecimal&, const ColumnaResuelta&, int decimales) const;
    /// What only the server knows, read between the paintings.
    void LeeAparte(zdir dir, int columna);
    /// What was read so for a record is old.
    void OlvidaAparte(zdir dir);
    /// A formula of header or footer, over the current record.
    ZCDato CalculaEnActual(const ZCFormula&) const;

    ZCProcesadorListaClient* m_procesador = nullptr;
    QVector<ColumnaResuelta> m_columnas;
    mutable LectorDeCeldas m_lector;
    ZCClientFicha* m_editada = nullptr;
    bool m_filaNueva = false;
    QTimer m_porSumar;
    bool m_sumaVariables = false; ///< global ones, of which nobody says that they have changed
    zdir m_dirEditado = 0;
    mutable Fila m_fila;
    mutable QTimer m_finDePintura;              ///< what was read for it is old when the event loop gets its turn
    QHash<QPair<zdir, int>, Celdilla> m_aparte; ///< by record and column
    mutable bool m_leyendoAparte = false;
    mutable bool m_textosEnteros = false; ///< a cell shows the beginning of long ones
};
