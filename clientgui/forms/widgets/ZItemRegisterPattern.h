#pragma once

#include "core/model/ZCImagen.h"
#include "core/model/emi.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QColor>
#include <QFont>
#include <QObject>
#include <QPointer>

#include <vector>

class ZCMapObjeto;

/// How a tree shows the records of a table: which fields fill which columns, and with which forms the user adds, edits
/// and deletes such records. Scripts make and fill it; columns appear when something is set for them.
class ZItemRegisterPattern : public QObject
{
    Q_OBJECT
public:
    struct Columna
    {
        QPointer<ZCImagen> icono;
        QString campoIcono;
        QString campoTexto;
        int alineacion = Qt::AlignLeft;
        QFont fuente;
        QColor fondo;
        QColor tinta;
    };

    using QObject::QObject;

    const std::vector<Columna>& GetColumnas() const { return m_columnas; }
    // Null without one.
    const ZCMapObjeto* GetTabla() const { return m_tabla; }
    const ZCMapObjeto* GetFormularioAlta() const { return m_alta; }
    const ZCMapObjeto* GetFormularioBaja() const { return m_baja; }
    const ZCMapObjeto* GetFormularioEdicion() const { return m_edicion; }
    bool setTable(const ZCIdentificadorRef&);
    bool setNewRecordForm(const ZCIdentificadorRef&);
    bool setEditForm(const ZCIdentificadorRef&);
    bool setDeleteForm(const ZCIdentificadorRef&);

public slots:
    // Of the solution, as "box/identifier"; false when there is no such object.
    bool setTable(QString szIdRefTable) { return Pon(moTabla, szIdRefTable, m_tabla); }
    bool setNewRecordForm(QString szIdRefForm) { return Pon(moFormulario, szIdRefForm, m_alta); }
    bool setEditForm(QString szIdRefForm) { return Pon(moFormulario, szIdRefForm, m_edicion); }
    bool setDeleteForm(QString szIdRefForm) { return Pon(moFormulario, szIdRefForm, m_baja); }

    int flags() { return m_flags; }
    void setFlags(int flags) { m_flags = flags; }

    /// Offered for new items below one of this pattern.
    int childPatternCount() { return m_hijos.size(); }
    ZItemRegisterPattern* childPattern(int nIndex) { return m_hijos.value(nIndex); }
    void addChildPattern(ZItemRegisterPattern* pChildPattern);

    int columnCount() { return int(m_columnas.size()); }
    ZCImagen* icon(int nCol) { return Lee(nCol).icono; }
    void setIcon(int nCol, ZCImagen* pImage);
    QString idFieldIcon(int nCol) { return Lee(nCol).campoIcono; }
    void setIdFieldIcon(int nCol, QString szId);
    QString idFieldText(int nCol) { return Lee(nCol).campoTexto; }
    void setIdFieldText(int nCol, QString szId);
    int textAlignment(int nCol) { return Lee(nCol).alineacion; }
    void setTextAlignment(int nCol, int nAlignment);
    QFont font(int nCol) { return Lee(nCol).fuente; }
    void setFont(int nCol, QFont font);
    QRgb backgroundColor(int nCol) { return Lee(nCol).fondo.rgba(); }
    QRgb foregroundColor(int nCol) { return Lee(nCol).tinta.rgba(); }
    void setBackgroundColor(int nCol, QRgb rgba);
    void setForegroundColor(int nCol, QRgb rgba);
    void setBackgroundColor(int nCol, int r, int g, int b, int a = 255) { setBackgroundColor(nCol, qRgba(r, g, b, a)); }
    void setForegroundColor(int nCol, int r, int g, int b, int a = 255) { setForegroundColor(nCol, qRgba(r, g, b, a)); }

private:
    static bool Pon(EMITipoMapObjeto, const QString& referencia, const ZCMapObjeto*& objeto);
    static bool Pon(EMITipoMapObjeto, const ZCIdentificadorRef&, const ZCMapObjeto*& objeto);
    /// With the defaults when there is no such column.
    Columna Lee(int n) const { return n >= 0 && n < int(m_columnas.size()) ? m_columnas[size_t(n)] : Columna(); }
    /// Changes a column, which is made when it is missing.
    template<class F>
    void Cambia(int n, F cambia);

    const ZCMapObjeto* m_tabla = nullptr;
    const ZCMapObjeto* m_alta = nullptr;
    const ZCMapObjeto* m_baja = nullptr;
    const ZCMapObjeto* m_edicion = nullptr;
    int m_flags = Qt::ItemIsSelectable | Qt::ItemIsDragEnabled | Qt::ItemIsDropEnabled | Qt::ItemIsEnabled;
    QList<ZItemRegisterPattern*> m_hijos;
    std::vector<Columna> m_columnas;
};
