#pragma once

#include "core/records/ZCCampoObjeto.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/records/ZCKeydirArray.h"
#include "core/values/ZCDato.h"

#include <QByteArray>
#include <QMapIterator>

#include <atomic>
#include <memory>
#include <vector>

class ZCCalculador;

/// A record: the bytes in which a table's layout keeps its fields, and the same bytes as they were read, so that a
/// change is a comparison. Client, server, caches and the wire move these bytes. Long contents stand beside them.
///
/// Fields and indexes go by position. One outside the table reads as empty and writes nothing. No write here tells
/// anybody; fields that depend on each other are the matter of ZCFicha. One thread at a time.
class ZCRegistro
{
public:
    explicit ZCRegistro(const ZCMapObjeto* tabla);
    explicit ZCRegistro(const ZCDisenoTabla::Puntero& diseno);
    ZCRegistro(const ZCRegistro&);
    ZCRegistro& operator=(const ZCRegistro&);
    ~ZCRegistro();

    /// Whether the current bytes are equal.
    bool operator==(const ZCRegistro& otro) const { return m_buffer == otro.m_buffer; }
    bool operator!=(const ZCRegistro& otro) const { return !(*this == otro); }

    /// No number, no keys, no object values, and with `ceros` no bytes either. The error code stays.
    void Init(bool ceros);

    const ZCMapObjeto* GetTabla() const { return m_diseno->GetTabla(); }
    const ZCDisenoTabla& GetDiseno() const { return *m_diseno; }
    const ZCDisenoTabla::Puntero& GetPunteroDiseno() const { return m_diseno; }
    zdir GetDir() const { return m_dir; }
    void SetDir(zdir n) { m_dir = n; }
    /// The protocol's code of the last operation that failed on a server.
    quint16 GetError() const { return m_error; }
    void SetError(quint16 error) { m_error = error; }
    /// The same for who refuses it: answers false.
    bool Falla(quint16 error)
    {
        m_error = error;
        return false;
    }

    int Longitud() const { return m_diseno->Longitud(); }
    const QByteArray& GetBuffer() const { return m_buffer; }
    const QByteArray& GetOldBuffer() const { return m_viejo; }
    // Cut, or filled with zeros, to the length of the record.
    void SetBuffer(const QByteArray& bytes);
    void SetBufferOnlyNew(const QByteArray& bytes);
    void SetBufferOnlyVie(const QByteArray& bytes);
    /// The record counts as just read.
    void IgualaBuffers() { m_viejo = m_buffer; }
    /// A copy with the bytes that it had when it was read.
    ZCRegistro ComoEra() const;

    /// No byte set and no object value with a content.
    bool IsEmpty() const;
    /// A byte or an object value, since it was read or stored.
    bool HaCambiado() const;
    // By the bytes alone.
    bool IsEmpty(int i) const;
    bool HaCambiado(int i) const;
    /// It, or one of the fields above it: a link names its master together with these.
    bool HaCambiadoConPadres(int i) const;
    /// By the value: that of an object by its mark, a formula by the fields that it reads.
    bool HaCambiadoValor(int i) const;
    /// An object field whose value is not loaded keeps its content.
    void ClearCampo(int i);
    /// The next code, number, day or second, or one further on; false, and nothing changed, when there is none. Codes
    /// fill their field, but for `cortos`, which stay as long as they are.
    bool IncrementaCampo(int i, unsigned int pasos = 1, bool cortos = false);

    // Formula fields are computed from this record's own fields. Texts of dates and times are ISO, numbers have the
    // decimals of their field, an object field gives the key of its content.
    void GetCampo(int i, QString& valor) const;
    void GetCampo(int i, ZCDecimal& valor) const;
    void GetCampo(int i, QDate& valor) const;
    void GetCampo(int i, QTime& valor) const;
    void GetCampo(int i, QDateTime& valor) const;
    void GetCampo(int i, bool& valor) const;
    void GetCampo(int i, ZCDato& valor) const;
    ZCDato GetCampo(int i) const;
    void GetCampo(int i, QVariant& valor) const;
    /// With Qt's format for dates and times.
    void GetCampo(int i, QString& valor, const QString& formato) const;
    /// As it was read.
    void GetOldCampo(int i, ZCDato& valor) const;

    // Converted to the field's type. Numbers are cut to the range of the field; an empty text clears.
    void SetCampo(int i, const QString& valor);
    void SetCampo(int i, const ZCDecimal& valor);
    void SetCampo(int i, const QDate& valor);
    void SetCampo(int i, const QTime& valor);
    void SetCampo(int i, const QDateTime& valor);
    void SetCampo(int i, bool valor);
    void SetCampo(int i, int valor) { SetCampo(i, ZCDecimal(valor)); }
    void SetCampo(int i, const ZCDato& valor);
    void SetCampo(int i, const QVariant& valor);
    void SetCampo(int i, const char*) = delete;

    /// Where the field lies, for who has it from the layout.
    const char* GetBytes(int i, const ZCDisenoTabla::Campo& campo) const
    {
        AnotaUso(i, leido);
        return m_buffer.constData() + campo.posicion;
    }
    void GetCampoBuffer(int i, QByteArray& bytes) const;
    void SetCampoFromBuffer(int i, const QByteArray& bytes);

    /// What somebody has done with each field. Copies may be in other threads.
    enum Uso : quint8 { leido = 1, escrito = 2 };
    using Usados = std::vector<std::atomic<quint8>>;
    /// What is done from now on with the record and its copies is noted there, or nowhere. Answers what was there.
    std::shared_ptr<Usados> AnotaUsados(std::shared_ptr<Usados> usados)
    {
        m_usados.swap(usados);
        return usados;
    }
    /// Somebody gets it who may read each field unseen.
    void LeeTodo() const
    {
        for (int i = 0; m_usados && i < m_diseno->NumeroCampos(); ++i)
            AnotaUso(i, leido);
    }

    // The fields "ID" and "NAME"; false without field or text.
    bool GetCampoCodigo(QString& codigo) const;
    bool GetCampoNombre(QString& nombre) const;
    /// The position of the field; -1 without one.
    int SetCampoCodigo(const QString& codigo);
    int SetCampoCodigo(const ZCDato& codigo);

    // Keys: k is the position of an index, p that of a part.
    void GetCampoParte(int k, int p, ZCDato& valor) const;
    void GetCampoParte(int k, int p, QString& valor) const;
    bool IsEmptyCampoParte(int k, int p) const;
    /// Their number. A condition for indexing does not count here.
    int CalcularClaves(int k);
    int CalcularVieClaves(int k);
    /// As computed last; null when there is no such index. Valid until they are computed again.
    ZCKeydirArray* GetKeydirArray(int k);
    ZCKeydirArray* GetVieKeydirArray(int k);
    /// Computes both and drops what they share; whether anything is left.
    bool CalcularModClaves(int k, int* viejas = nullptr, int* nuevas = nullptr);
    bool HayCondicionParaIndexar(int k) const;
    /// True without a condition.
    bool CumpleCondicionParaIndexar(int k, bool viejo) const;
    int GetKeylenIndice(int k) const;

    // Object values, by the identifier of their field; owned here.
    /// A new empty one in place of any other; null when there is no such object field.
    ZCCampoObjeto* NewCampoObjeto(const ZCIdentificadorPrimario& campo);
    /// Null when it is not loaded.
    ZCCampoObjeto* GetCampoObjeto(const ZCIdentificadorPrimario& campo) const
    {
        if (m_usados)
            AnotaUso(m_diseno->PosicionCampo(campo), leido);
        return m_objetos.value(campo);
    }
    /// The one that is loaded, or else a new one.
    ZCCampoObjeto* AbreCampoObjeto(const ZCIdentificadorPrimario& campo);
    void EliminarCampoObjeto(const ZCIdentificadorPrimario& campo) { delete m_objetos.take(campo); }
    QMapIterator<ZCIdentificadorPrimario, ZCCampoObjeto*> GetIteratorCamposObjeto() const { return {m_objetos}; }
    bool IsModifiedAlgunCampoObjeto() const;
    void SetUnmodifiedAllCampoObjetos();

    /// False, and the record empty, when the stream is broken or holds a record of another length.
    bool LoadBinary(QDataStream&);
    /// With the modified object values.
    void SaveBinary(QDataStream&) const;

private:
    void AnotaUso(int i, Uso uso) const
    {
        if (m_usados && size_t(i) < m_usados->size())
            (*m_usados)[size_t(i)].fetch_or(uso, std::memory_order_relaxed);
    }
    const ZCDisenoTabla::Campo* BuscaCampo(int i, Uso uso = leido) const
    {
        AnotaUso(i, uso);
        return m_diseno->BuscaCampo(i);
    }
    const ZCDisenoTabla::Campo* CampoConBytes(int i, Uso uso = leido) const
    {
        const ZCDisenoTabla::Campo* campo = BuscaCampo(i, uso);
        return campo && campo->legible ? campo : nullptr;
    }
    const ZCDisenoTabla::Campo* CampoDeTipo(int i, EMITipoCampo tipo, Uso uso = leido) const
    {
        const ZCDisenoTabla::Campo* campo = CampoConBytes(i, uso);
        return campo && campo->tipo == tipo ? campo : nullptr;
    }
    void LeeCampo(const ZCDisenoTabla::Campo&, const char* buffer, ZCDato&) const;
    char* Bytes(const ZCDisenoTabla::Campo& campo) { return m_buffer.data() + campo.posicion; }
    ZCDato Calcula(const ZCFormula&) const;
    int Computa(int k, bool viejas);
    ZCRegistro Viejo() const;
    void CopiaObjetos(const ZCRegistro&);
    void BorraObjetos();

    ZCDisenoTabla::Puntero m_diseno;
    zdir m_dir = 0;
    quint16 m_error = 0;
    QByteArray m_buffer;
    QByteArray m_viejo;
    QMap<ZCIdentificadorPrimario, ZCCampoObjeto*> m_objetos;
    std::vector<ZCKeydirArray> m_claves; ///< computed last, by index; sized on first use, as those of the old bytes
    std::vector<ZCKeydirArray> m_clavesViejas;
    mutable std::unique_ptr<ZCCalculador> m_calculador;
    std::shared_ptr<Usados> m_usados;
};
