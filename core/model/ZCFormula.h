#pragma once

#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QList>
#include <QMetaType>
#include <QString>

#include <atomic>

class FormulaCompilada;
class QDataStream;
class ZCMapObjeto;

/// A formula as objects store it: its text. The compiled form is derived from the text alone, made on first use and
/// shared by all copies; threads may read one formula at the same time.
class ZCFormula
{
public:
    /// What the whole formula is: one field, a field through links, a global or a local variable, or anything else.
    enum ETipo { otra = 0, campo = 1, ruta = 2, variableGlobal = 3, variableLocal = 4, javaScript = 5 };

    ZCFormula() = default;
    explicit ZCFormula(const QString& texto) { SetFormula(texto); }
    ZCFormula(const ZCFormula&);
    ZCFormula(ZCFormula&&) noexcept;
    ZCFormula& operator=(const ZCFormula&);
    ZCFormula& operator=(ZCFormula&&) noexcept;
    ~ZCFormula() { ClearParse(); }

    bool operator==(const ZCFormula& otra) const { return m_texto == otra.m_texto; }
    bool operator!=(const ZCFormula& otra) const { return m_texto != otra.m_texto; }

    const QString& GetTexto() const { return m_texto; }
    bool isEmpty() const { return m_texto.isEmpty(); }
    /// A text that begins with a blank is trimmed; any other is stored as it stands.
    void SetFormula(const QString& texto);
    /// An empty script empties the formula.
    void SetFormulaJavaScript(const QString& cuerpo);
    QString GetFormulaJavaScript() const;
    /// 0 the platform's own language, 1 JavaScript.
    int AnalizaTipoLenguaje() const { return EsJavaScript(m_texto) ? 1 : 0; }
    static bool EsJavaScript(const QString& texto) { return texto.startsWith(QLatin1String("/*JAVASCRIPT*/")); }
    static QString GetDescripcionLenguaje(int lenguaje);

    /// Forgets the compiled form.
    void ClearParse();
    /// Compiles once. A wrong formula has kind `otra` and keeps its error.
    void Parse() const { GetCompilada(); }
    ETipo GetTipo() const;
    /// Without blanks. A field or path follows the first character, a local variable is the text itself.
    QString GetTextoCompacto() const;
    /// The first field of every path, each once: those that belong to the evaluator's own table.
    QList<ZCIdentificadorPrimario> GetCampos() const;
    /// The global variables, in the order of the text.
    QList<ZCIdentificadorRef> GetReferencias() const;
    /// Whether a value can be written to what the formula names.
    bool EsEditable() const;
    bool DependeDelCampo(const ZCIdentificadorPrimario&) const;
    bool IntervienenCamposDistintosDe(const ZCIdentificadorPrimario&) const;
    /// Characters that the result takes on a screen.
    int GetLenResultado(const ZCMapObjeto* tabla) const;
    /// Valid as long as the formula is neither changed nor destroyed.
    const FormulaCompilada& GetCompilada() const;

    /// Between the stored text, which names boxes by identifier, and the shown one, which names them by name. Each is
    /// applied once to a text, never to JavaScript.
    static void CambiaIdCajaPorNombreCaja(const QString& guardado, QString& mostrado);
    static void CambiaNombreCajaPorIdCaja(const QString& mostrado, QString& guardado);

private:
    friend QDataStream& operator>>(QDataStream&, ZCFormula&);

    QString m_texto;
    mutable std::atomic<const FormulaCompilada*> m_compilada{nullptr};
};

QDataStream& operator<<(QDataStream&, const ZCFormula&);
QDataStream& operator>>(QDataStream&, ZCFormula&);

Q_DECLARE_TYPEINFO(ZCFormula, Q_MOVABLE_TYPE);
Q_DECLARE_METATYPE(ZCFormula)
