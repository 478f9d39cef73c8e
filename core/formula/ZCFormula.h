#pragma once

#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QDataStream>
#include <QMetaType>
#include <QString>

#include <atomic>

class FormulaCompilada;
class ZCMapObjeto;

/// A formula as objects store it: its text. The compiled form is derived from the text alone, made on first use and
/// shared by all copies; threads may read one formula at the same time.
class ZCFormula
{
public:
    enum ETipo { otra = 0, campo = 1, ruta = 2, variableGlobal = 3, variableLocal = 4, javaScript = 5 };

    ZCFormula() = default;
    explicit ZCFormula(const QString& texto) { SetFormula(texto); }
    ZCFormula(const ZCFormula&);
    ZCFormula(ZCFormula&&) noexcept;
    ZCFormula& operator=(const ZCFormula&);
    ZCFormula& operator=(ZCFormula&&) noexcept;
    ~ZCFormula();

    bool operator==(const ZCFormula& otra) const { return m_texto == otra.m_texto; }
    bool operator!=(const ZCFormula& otra) const { return m_texto != otra.m_texto; }

    const QString& GetTexto() const { return m_texto; }
    bool isEmpty() const { return m_texto.isEmpty(); }
    /// A text that begins with a blank is trimmed; any other is stored as it stands.
    void SetFormula(const QString&);
    void SetFormulaJavaScript(const QString& cuerpo);
    QString GetFormulaJavaScript() const;
    int AnalizaTipoLenguaje() const;
    static QString GetDescripcionLenguaje(int);

    void ClearParse();
    void Parse() const;
    ETipo GetTipo() const;
    QString GetTextoCompacto() const;
    QList<ZCIdentificadorPrimario> GetCampos() const;
    QList<ZCIdentificadorRef> GetReferencias() const;
    bool EsEditable() const;
    bool DependeDelCampo(const ZCIdentificadorPrimario&) const;
    bool IntervienenCamposDistintosDe(const ZCIdentificadorPrimario&) const;
    int GetLenResultado(const ZCMapObjeto* tabla) const;
    /// The compiled form; never null, a wrong formula has kind 0 and keeps its error.
    const FormulaCompilada& GetCompilada() const;

    /// Between the stored text, which names boxes by identifier, and the shown one, which names them by name.
    static QString CambiaIdCajaPorNombreCaja(const QString&);
    static QString CambiaNombreCajaPorIdCaja(const QString&);

private:
    QString m_texto;
    mutable std::atomic<const FormulaCompilada*> m_compilada{nullptr};
};

QDataStream& operator<<(QDataStream&, const ZCFormula&);
QDataStream& operator>>(QDataStream&, ZCFormula&);

Q_DECLARE_METATYPE(ZCFormula)
Q_DECLARE_METATYPE(QList<ZCFormula>)
