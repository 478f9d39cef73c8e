#pragma once

#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QHash>
#include <QList>
#include <QMap>
#include <QVector>

#include <mutex>

class ZCContenedorMapObjetos;
class ZCMapObjeto;

/// How an instruction sorts.
enum EMIOrdenInstruccion : int { oiAscendente = 0, oiDescendente = 1 };

/// The values of a run's local variables. They are declared by the variable objects of the main object that runs; all
/// of them exist from the start, and a value keeps its declared type. It remembers what was changed, so that a process
/// that runs elsewhere can take the changes along and bring its own back.
///
/// Pointers into the store stay valid until the element is deleted, and what is written through them is not marked as
/// changed. Who reads while other threads write takes copies (LeeDato, LeeArray).
class ZCRunVariables
{
public:
    explicit ZCRunVariables(const ZCContenedorMapObjetos* propietario);
    ZCRunVariables(const ZCRunVariables&) = delete;
    ZCRunVariables& operator=(const ZCRunVariables&) = delete;

    /// What declares the variables: the main object of a run, or a box.
    const ZCContenedorMapObjetos* GetPropietario() const { return m_propietario; }

    // Virtual, so that another store can stand behind the same operations.
    virtual ~ZCRunVariables();
    /// Null for an array too.
    virtual ZCDato* GetDato(const ZCIdentificadorPrimario&) const;
    /// Reading beyond the end makes the array grow. Null when there is no such array or it cannot be that long.
    virtual ZCDato* GetDato(const ZCIdentificadorPrimario&, int indice);
    /// The variable keeps its type: the value is converted.
    virtual void SetDato(const ZCIdentificadorPrimario&, const ZCDato&);
    virtual bool SetDato(const ZCIdentificadorPrimario&, int indice, const ZCDato&);

    bool EsVariable(const ZCIdentificadorPrimario&) const;
    /// Copies a value; false when there is no such variable or element.
    bool LeeDato(const ZCIdentificadorPrimario&, ZCDato&) const;
    bool LeeDato(const ZCIdentificadorPrimario&, int indice, ZCDato&);
    bool LeeArray(const ZCIdentificadorPrimario&, QList<ZCDato>&) const;

    // By declaration: made when missing. For one thread that has the store for itself.
    /// Of an array the first element, null when it has none.
    ZCDato* GetDato(const ZCMapObjeto* variable);
    ZCDato* GetDato(const ZCMapObjeto* variable, int indice);
    /// An empty value of the variable's type; the caller owns it.
    static ZCDato* NewDato(const ZCMapObjeto* variable);

    void IncrementaDato(const ZCIdentificadorPrimario&);
    bool IncrementaDato(const ZCIdentificadorPrimario&, int indice);

    /// Nobody could be asked for this value. Counts until one is written, and not when one has been.
    void DejaSinRespuesta(const ZCIdentificadorPrimario&, const ZCMapObjeto* pregunta);
    /// The question that was to bring a value which the formula names; null when it lacks none.
    const ZCMapObjeto* GetSinRespuesta(const QString& formula) const;

    // Arrays. False when there is no such array.
    int GetSizeArray(const ZCIdentificadorPrimario&) const;
    /// Sorting does not count as a change.
    bool OrdenarArray(const ZCIdentificadorPrimario&, EMIOrdenInstruccion);
    bool AppendDatoArray(const ZCIdentificadorPrimario&, const ZCDato&);
    bool InsertDatoArray(const ZCIdentificadorPrimario&, int indice, const ZCDato&);
    bool DeleteDatoArray(const ZCIdentificadorPrimario&, int indice);
    bool DeleteAllArray(const ZCIdentificadorPrimario&);

    bool IsModified() const { return m_modificado; }
    void SaveVariablesModificadas(QByteArray&);
    /// Variables that this run does not declare are passed over.
    void LoadVariablesModificadas(const QByteArray&);

    /// The values of those variables and arrays that both declare.
    void SetDatosFrom(const ZCRunVariables&);

    /// All values at one moment, and what had been changed by then.
    struct Valores
    {
        struct Valor
        {
            ZCIdentificadorPrimario id;
            bool esArray;
            bool modificado;
            ZCDato dato;
            QList<ZCDato> array;
        };
        QVector<Valor> valores;
    };
    Valores GetValores() const;
    /// Back to that moment.
    void SetValores(const Valores&);

    // By identifier; the values are those of the store.
    QMapIterator<ZCIdentificadorPrimario, ZCDato*> GetIteratorDatos() const;
    QMapIterator<ZCIdentificadorPrimario, QList<ZCDato*>*> GetIteratorArrays() const;

private:
    /// Either a value or an array.
    struct Variable
    {
        ZCDato* dato = nullptr;
        QList<ZCDato*>* array = nullptr;
        bool modificada = false;
        const ZCMapObjeto* sinRespuesta = nullptr;
    };

    /// Null when there is none.
    Variable* Busca(const ZCIdentificadorPrimario&) const;
    Variable* BuscaArray(const ZCIdentificadorPrimario&) const;
    const ZCMapObjeto* Declaracion(const ZCIdentificadorPrimario&) const;
    /// Makes the array at least `n` long; false when that is more than an array may hold.
    bool Crece(QList<ZCDato*>&, const ZCIdentificadorPrimario&, int n) const;
    void Marca(Variable&);

    const ZCContenedorMapObjetos* m_propietario;
    bool m_modificado = false;
    mutable QHash<ZCIdentificadorPrimario, Variable> m_variables;
    mutable std::recursive_mutex m_mutex;
};
